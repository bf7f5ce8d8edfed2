// "شارژ و نت رو دادیم؟", "سرویس و شارژ، کدومش مونده؟": of several bills each for itself.
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import type { Question } from '../../question.ts';
import type { Heard } from '../../reading.ts';
import type { Answer } from '../../tool.ts';
import { thisMonth } from '../../words/times.ts';
import { ofBill } from './bill.ts';
import { linkTo, titleOf } from './naming.ts';
import { entriesOf, ever, latestOf, type Query } from './query.ts';

const open = new Set(['left', 'not', 'late']);
const done = new Set(['paid', 'gave', 'came', 'got', 'bought']);
const figures = new Set(['sum', 'count', 'more', 'less', 'compare', 'most', 'least', 'total', 'mean', 'when', 'last']);
/**
 * Curried, so that one set of marks gives a predicate for `heard.some`; a single shared mark is
 * enough.
 */
const isOf =
  (marks: ReadonlySet<string>) =>
  ({ marks: own }: Heard) =>
    own.some((mark) => marks.has(mark));

/** @param isWhether somebody asks for yes or no */
export function eachState(question: Question, query: Query, isWhether: boolean): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, now, language } = basis;
  const { heard } = reading;
  // "Which is left" needs both marks, though they may come from different heard items; the other
  // way in is a yes-or-no question with a mark of `done`.
  const isLeft = heard.some(isOf(open)) && heard.some(({ marks }) => marks.includes('which'));
  const isAsked = isLeft || (isWhether && heard.some(isOf(done)));
  // Any mark of `figures` declines the question, even when the rest fits.
  if (query.picks.length < 2 || !isAsked || heard.some(isOf(figures)) || !question.isNow('month')) return;
  const month = thisMonth(now, language);
  const states = query.picks.flatMap((pick) => {
    const own = { ...query, picks: [pick] };
    // Only the pieces that name this pick by id go along, so what was said of one bill is not
    // applied to another.
    const about = question.about(question.pieces.filter(({ named }) => named.some(({ id }) => id === pick.id)));
    const [entry] = ofBill(about, entriesOf(own, month));
    // The latest payment stands in when this month has none; `entry` stays undefined, and that
    // selects the "not yet" wording below, with this older day and sum.
    const last = entry ?? ofBill(about, latestOf(own))[0];
    if (!last) return [];
    const [sum, day] = [money.ofRials(last.rials), formatJalaliDateShort(last.transaction.tarikh!, now, language)];
    const name = titleOf(basis, last);
    return [
      entry
        ? t(`«${name}»: بله، ${day}، ${sum}`, `“${name}”: yes, on ${day}, ${sum}`, `«${name}»: نعم، ${day}، ${sum}`)
        : t(
            `«${name}»: این ماه هنوز نه؛ آخرین بار ${day}، ${sum}`,
            `“${name}”: not yet this month; last on ${day}, ${sum}`,
            `«${name}»: ليس هذا الشهر بعد؛ آخر مرة ${day}، ${sum}`,
          ),
    ];
  });
  // A pick without any payment added no state, so with three picks and two states the whole answer
  // is dropped rather than one bill being passed over in silence.
  if (states.length < query.picks.length) return;
  question.has(...open, ...done, 'which', 'list', 'own', 'or', 'does', 'may');
  return {
    text: states.map((state) => `- ${state}`).join('\n'),
    links: [linkTo(query, ever(basis), [])],
  };
}
