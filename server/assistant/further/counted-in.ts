// "چک مدرسه رو هم حساب کردی؟" after what is free until the end of the month: whether that figure leaves the payment aside.
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import type { Reading } from '../reading.ts';
import { goingOnWith, type Outcome, type Spoken, type Talk } from '../talk.ts';
import { sumOfDues } from '../tools/due-query.ts';
import { entriesOf } from '../tools/ledger/entries.ts';
import { linkTo } from '../tools/things/thing.ts';
import { thisMonth } from '../words/times.ts';

/**
 * The first group is as short as it can be, and the particles after it are matched outside: "چک
 * مدرسه رو هم حساب کردی" yields "چک مدرسه".
 */
const isCounted =
  /^(?:و |یعنی )?(.+?)\s(?:(?:رو|را|هم)\s)*(?:(?:حساب|کم|کسر|لحاظ|منظور)\s(?:کرد(?:ی|ین|ید)|کرده[\s\u200c]?(?:ای|اید)|شده?)|(?:در )?نظر گرفت(?:ی|ین|ید)|توش (?:هست|حساب))(?!\p{L})/u;
/** What falls due until then is taken off in all of these. */
const reckoned = new Set(['runs_short', 'a_day', 'afford']);

export function countedIn(talk: Talk, { text, amounts }: Reading, last: Spoken): Outcome | undefined {
  const [, thing] = (reckoned.has(last.turn.intent ?? '') && amounts.length === 0 && isCounted.exec(text)) || [];
  // This answer is not shown to anyone; its text only serves to find the entry that is meant.
  const told = thing ? (talk.askedAt([], `${thing} کی است؟`).answer?.text ?? '') : '';
  const { basis } = talk.listener;
  const { t, money, now, language } = basis;
  // Unnamed entries must be left out, since every text includes the empty string and the first of
  // them would match.
  const entry = entriesOf(basis).find(
    ({ isOpen, flow, name }) => isOpen && flow === 'out' && name !== '' && told.includes(name),
  );
  const [next] = entry?.dues ?? [];
  if (!entry || !next) return;
  // The end is the one the earlier question spoke of, else that of this month. The comparison is
  // strict, so a due exactly at `end` counts as after it.
  const end = last.reading.times[0]?.period.to ?? thisMonth(now, language).to;
  const then = entry.dues.filter(({ date }) => +new Date(date) < +end);
  const { title } = entry.thing;
  const day = formatJalaliDateShort(next.date, now, language);
  // With two dues before the end, the sum covers both while the day told is that of the first.
  // With none, the first due alone is told, as coming later.
  const sum = money.ofRials(sumOfDues(basis, then.length > 0 ? then : [next]));
  return goingOnWith(last, last.turn.intent, {
    text:
      then.length > 0
        ? t(
            `بله، ${title} (${sum}، ${day}) از آن کم شده است.`,
            `Yes, ${title} (${sum}, ${day}) is already taken off.`,
            `نعم، خُصم منه ${title} (${sum}، ${day}).`,
          )
        : t(
            `نه، سررسید ${title} (${sum}) ${day} است، بعد از آن.`,
            `No, ${title} (${sum}) is due after that, on ${day}.`,
            `لا، ${title} (${sum}) يستحق بعد ذلك، في ${day}.`,
          ),
    links: [linkTo(entry.thing)],
  });
}
