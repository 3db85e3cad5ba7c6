#!/usr/bin/env bash
# A player buys the smallest pack of gems twice: in the shop, and when triple energy costs more than the player has.
# Arguments: the client, with the shop and pilot programs in its folder, and a scratch folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
client=$1
source tests/apps/play.sh
start noon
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
# Goods that come in a chest are opened immediately.
4.1 touch currency/Buy
4.8 touch UIConfirmGemPurchase/Ok
5 wait UIOpenChestControl/Ways/Close
6.5 picture given
6.6 touch UIOpenChestControl/Ways/Close
10 see 161
10.1 see 3000
# The names of the goods follow the chosen language.
10.2 touch Row/Play
10.8 wait Buttons/Row/Settings
10.9 touch Buttons/Row/Settings
11 wait Main/Language
11.1 touch Main/Language
11.2 wait Rows/ru
11.3 touch Rows/ru
11.4 touch ChangeLanguageDialog/Ok
12 touch UISettingsControl/Page/Head/Close
12.6 reach Row/Store
12.7 touch Row/Store
13.6 touch Gems/First
13.7 see Горсть самоцветов
14 picture translated
END
play buyer "$folder/script" --shop "localhost:$shop_port"
paid com.velmora.zelvan.gems100

# Triple energy costs 20 gems, and the player has 11. Once gems are bought, it is activated, and paid only once.
exchange='{"cmd":"ExchangeCurrency","gold":1000}'
as_pilot "$folder/$player" "$exchange" "$exchange" "$exchange" > /dev/null
cat > "$folder/script" << END
0 reach FastFight
0.1 touch FastFight
0.2 wait Knight
$squad
6.4 wait EnergyX3/Offer/Toggle
6.5 touch EnergyX3/Offer/Toggle
7.5 picture lacking
7.6 touch BuyGemsDialog/Page/Sheet/Cards/First/One
8.6 touch PurchaseSheet/Pay
9 wait Play/Button
12 picture energy
END
play lacking "$folder/script" --shop "localhost:$shop_port"
as_pilot "$folder/$player" | grep -q ' 91 gems' || fail "The energy isn't paid once: $(as_pilot "$folder/$player")"
exit $((failures > 0))
