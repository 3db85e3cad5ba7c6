#!/usr/bin/env bash
# "campaign --heroes" also judges challenges that admit only some heroes. Arguments: the program, and a scratch folder.
set -euo pipefail

code=0
report=$("$1" --heroes 10 40 2>&1) || code=$?
# The exit code is 1 if a level breaks a rule.
[[ $code -le 1 && $report == *"Knight 10 "*"challenge9 "*"ElfArcher 10 "* ]] && exit
echo "campaign --heroes 10 40 ends with $code and prints: $report" >&2
exit 1
