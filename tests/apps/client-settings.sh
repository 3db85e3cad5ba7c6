#!/usr/bin/env bash
# Settings take effect immediately, and are kept for the next start. Arguments: the client and a scratch folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
client=$1
source tests/apps/play.sh
start noon
veteran

# A web server with newer texts for the game, which logs each request.
perl -MIO::Socket::INET -e '
    my $web = IO::Socket::INET->new(Listen => 5, LocalAddr => "127.0.0.1") or die;
    $| = 1;
    print $web->sockport, "\n";
    my $table = "term,en,ru\r\nSETTINGS/MUSIC,Tunes,\"Мелодии, песни\"\r\n";
    while (my $reader = $web->accept) {
        while (<$reader>) { last if /^\r?$/ }
        print $reader "HTTP/1.1 200 OK\r\nContent-Length: ", length $table, "\r\n\r\n", $table;
        print "read\n";
    }' > "$folder/web" &
web=$!
trap 'kill "$pid" "$web" 2>/dev/null || true' EXIT
until [ -s "$folder/web" ]; do sleep 0.05; done
echo "shared locFile http://127.0.0.1:$(head -1 "$folder/web")/terms.csv" >&3

cat > "$folder/script" << 'END'
0 wait DailyGiftDialog/Close
0.1 touch DailyGiftDialog/Close
0.8 wait Buttons/Row/Settings
0.82 touch Row/Clan
0.85 see Level
0.9 touch Buttons/Row/Settings
0.95 wait Main/Language
1 picture english
1.1 touch Main/Language
1.2 wait Rows/ru
1.3 touch Rows/ru
1.4 touch ChangeLanguageDialog/Ok
3 picture russian unlike english
3.02 key escape
3.05 see Уровень
3.1 pause
4 resume
END
play chosen "$folder/script"
grep -q "Scheduled for .* DAILY_GIFT" "$folder/chosen.err" || fail "No reminder is scheduled when the player leaves"
grep -q "Cancelled: DAILY_GIFT" "$folder/chosen.err" || fail "The reminder isn't cancelled when the player returns"

cat > "$folder/script" << 'END'
0 wait DailyGiftDialog/Close
0.1 touch DailyGiftDialog/Close
0.8 wait Buttons/Row/Settings
0.9 touch Buttons/Row/Settings
0.95 wait Main/Language
1 picture later
1.1 touch Main/Language
1.2 wait Rows/en
1.3 touch Rows/en
1.4 touch ChangeLanguageDialog/Ok
3 picture english-again unlike later
END
play later "$folder/script"
[ "$(grep -c read "$folder/web")" = 1 ] || fail "The texts are loaded again"

exit $((failures > 0))
