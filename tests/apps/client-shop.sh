#!/usr/bin/env bash
# A player buys the smallest heap of gems by touches, and his counter counts it. Takes the client and a free folder; shop and
# pilot lie beside it.
set -euo pipefail
cd "$(dirname "$0")/../.."
client=$1
source tests/apps/play.sh
start
veteran
given 1001 gems 11

open_shop

cat > "$folder/script" << 'END'
0 wait DailyGiftDialog/Close
0.05 touch DailyGiftDialog/Close
0.1 reach Row/Store
0.6 touch Row/Store
1.5 picture shop
1.6 touch Gems/First
2.5 picture sheet
2.6 touch PurchaseSheet/Pay
3 see 211
4 picture counted
# What comes in a chest is opened at once.
4.1 touch currency/Buy
4.8 touch UIConfirmGemPurchase/Ok
5 wait UIOpenChestControl/Ways/Close
6.5 picture given
6.6 touch UIOpenChestControl/Ways/Close
10 see 161
10.1 see 3000
END
play buyer "$folder/script" --shop "localhost:$shop_port"
paid com.velmora.zelvan.gems100
exit $((failures > 0))
