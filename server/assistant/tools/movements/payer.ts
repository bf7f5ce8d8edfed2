// "آجیل یلدا رو من دادم یا امیر؟": nobody writes down who paid, but from whose account it went.
import type { Piece } from '../../household.ts';
import type { Question } from '../../question.ts';
import type { Heard } from '../../reading.ts';
import type { Answer } from '../../tool.ts';
import { isGivenName } from '../../words/people.ts';
import { itemized } from './lists.ts';
import { linkTo, namesOn } from './naming.ts';
import { accountOf } from './payment.ts';
import { ownerOf } from './pick.ts';
import { entriesOf, ever, type Query, queryOf, sumOf } from './query.ts';
import { presentOf } from './stretches.ts';
import { nothing } from './sums.ts';
import { unrecorded } from './unrecorded.ts';

/**
 * Any one of these marks is enough for payerOf to consider the question, and the whole set goes to
 * question.has once there is something to answer.
 */
const deeds = new Set(['paid', 'bought', 'gave', 'took', 'came', 'account']);
const isDeed = ({ marks }: Heard) => marks.some((mark) => deeds.has(mark));
const isHeld = ({ marks }: Heard) => marks.includes('more') || marks.includes('less');
const isOr = ({ marks }: Heard) => marks.includes('or');
const me = new Set(['من', 'خودم']);
/** "نقد دادم یا کارت کشیدم", "از پس‌انداز رفت یا کارت خودم" */
const place = /^(?:نقد|نقدی|کاش|کارت|بطاقه|پس|پسانداز|کیف|حساب|بالکارت|cash|card)$/;
/**
 * Counted in words on either side of the "or". With "or" as word 5, words 1 to 9 are near.
 */
const near = 4;

/** "امیر بیشتر بنزین میزنه یا نرگس": what went from the account of each. */
function morePaidBy(question: Question, query: Query, payers: readonly Piece[]): Answer | undefined {
  const { basis } = question;
  const { t, money } = basis;
  const period = question.period ?? presentOf(basis, 'year');
  // Where both "more" and "less" were heard, "more" wins.
  const isLess = question.has('less') && !question.has('more');
  // ownerOf gives nothing for a piece with no account or with several, so such payers drop out
  // here. The others each get the sum of the same query with their own account added to its picks.
  // The sort puts the one asked about first: of 300 and 500, "less" starts with 300.
  const sums = payers
    .flatMap((piece) => ownerOf(piece) ?? [])
    .map((owner) => ({
      name: owner.name,
      rials: sumOf(entriesOf({ ...query, picks: [...query.picks, owner] }, period)),
    }))
    .sort((a, b) => (isLess ? a.rials - b.rials : b.rials - a.rials));
  // The sentence has room for exactly two names, so one or three give no answer.
  const [first, second, ...others] = sums;
  if (!first || !second || others.length > 0) return;
  const [on, one, other] = [namesOn(query), money.ofRials(first.rials), money.ofRials(second.rials)];
  const [faWay, enWay, arWay] = isLess ? ['کمتر', 'less', 'أقل'] : ['بیشتر', 'more', 'أكثر'];
  return {
    text: t(
      `${period.name}${on} از «${first.name}» ${faWay} رفته: ${one}. از «${second.name}»: ${other}.`,
      `${period.name}${on}: ${enWay} from “${first.name}”, ${one}. From “${second.name}”: ${other}.`,
      `${period.name}${on}: ${arWay} من «${first.name}»، ${one}. من «${second.name}»: ${other}.`,
    ),
    links: [linkTo(query, period)],
  };
}

/**
 * Splits the question around its "or": payers must stand on both sides, and the remaining pieces
 * say what was paid for. Without an "or" it becomes the yes or no question of paidBy. The reply
 * names the account of the latest payment, or compares two accounts where "more" or "less" was
 * heard.
 */
export function payerOf(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { words, heard, pieces } = reading;
  const or = heard.find(isOr);
  if (!heard.some(isDeed) && !(or && heard.some(isHeld))) return;
  if (!or) return paidBy(question);
  // "نرگس بیشتر پول کافه میده یا امیر" names the thing between them.
  const before = heard.some(isHeld) ? 2 * near : near;
  const isNear = (at: number) => at >= or.from - before && at < or.to + near;
  // A single word that is a given name and also leads to an account; a longer piece holding the
  // name doesn't count.
  const isSomebody = ({ from, to, parts }: Piece) =>
    to - from === 1 && isGivenName(words[from]!.word) && parts.some(({ kind }) => kind === 'account');
  const isPlace = (at: number) => place.test(words[at]?.word ?? '');
  // "کادوی امیر" was for him: who paid stands beside "یا".
  const isChoice = (piece: Piece) =>
    (isSomebody(piece) && (piece.from === or.to || piece.to <= or.from || isPlace(piece.from - 1))) ||
    (isPlace(piece.from) && isNear(piece.from));
  const payers = pieces.filter(isChoice);
  // One entry for each payer word near the "or": true before it, false after it. In "آجیل یلدا رو
  // من دادم یا امیر؟" the "من" gives true and "امیر" gives false.
  const sides = words.flatMap(({ word }, at) => {
    const isPayer = me.has(word) || isPlace(at) || payers.some(({ from, to }) => at >= from && at < to);
    return isPayer && isNear(at) ? [at < or.from] : [];
  });
  const matter = question.about(pieces.filter((piece) => !payers.includes(piece)));
  // With payers on one side only, the "or" is no choice between payers, and the question is left
  // alone.
  if (!sides.includes(true) || !sides.includes(false)) return;
  // Kept as a function so that the return for a missing query comes before anything is taken from
  // the question.
  const use = () => {
    question.has('or', 'savings', ...deeds);
    for (const piece of pieces) question.take(piece);
  };
  const never = unrecorded(matter);
  if (never) {
    use();
    return never;
  }
  const query = matter.pieces.length > 0 ? queryOf(matter, 'hazine') : undefined;
  // Without a named time, all time is searched here, whereas morePaidBy falls back to the present
  // year.
  const period = question.period ?? ever(basis);
  const entries = query ? entriesOf(query, period) : [];
  if (!query) return;
  use();
  if (heard.some(isHeld)) return morePaidBy(question, query, payers);
  const asked = { question, basis, query, period, entries, on: namesOn(query), isSpent: true };
  // Entries run from newest to oldest, and accountOf speaks of the first.
  return entries.length > 0 ? accountOf(asked) : nothing(asked);
}

/**
 * Matches the whole word, with or without a final "ه": "داد" and "داده" fit, "دادم" doesn't.
 */
const didIt = /^(?:داد|ریخت|زد|خرید|پرداخت|گرفت)ه?$/;
/** "اجاره رو امیر ریخت؟": whether it went from his account. */
function paidBy(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { words, pieces, text } = reading;
  // The name must have a word before it and the verb right after it, as "امیر" has in "اجاره رو
  // امیر ریخت؟".
  const doer = pieces.find(
    ({ from, to, parts }) =>
      to - from === 1 &&
      from > 0 &&
      isGivenName(words[from]!.word) &&
      parts.some(({ kind }) => kind === 'account') &&
      didIt.test(words[to]?.word ?? ''),
  );
  const matter = pieces.filter((piece) => piece !== doer);
  // Without a question mark the same words may just be telling of a payment.
  if (!doer || matter.length === 0 || !/[؟?]/.test(text)) return;
  const query = queryOf(question.about(matter), 'hazine');
  const period = question.period ?? ever(basis);
  const entries = query ? entriesOf(query, period) : [];
  const answer = query && accountOf({ question, basis, query, period, entries, on: '', isSpent: true });
  // accountOf gives nothing for an empty list, so entries[0] is sure to exist below.
  if (!answer) return;
  question.has(...deeds);
  for (const piece of pieces) question.take(piece);
  // Judged by the same entry that accountOf describes, so the yes or no agrees with the account
  // named after it.
  const isHis = doer.parts.some(({ kind, id }) => kind === 'account' && id === entries[0]!.transaction.hesabBankiId);
  const head = isHis ? basis.t('بله،', 'Yes.', 'نعم.') : basis.t('نه،', 'No.', 'لا.');
  return { ...answer, text: `${head} ${answer.text}` };
}

/** "۲ تومن از کارتم کم شده": it went from another account than the one that was named. */
export function paidElsewhere(question: Question, query: Query): Answer | undefined {
  const { basis } = question;
  const [place, ...others] = query.picks;
  // Both bounds must be set, since an open-ended amount would match too many payments elsewhere.
  const isExact = query.least > 0 && query.most < Number.POSITIVE_INFINITY;
  if (!isExact || place?.kind !== 'account' || others.length > 0) return;
  const period = question.period ?? ever(basis);
  // Drops the account but keeps the bounds of the amount.
  const all = { ...query, picks: [] };
  // Other accounts are searched only when the named one has no match in the period, which is what
  // lets the heading say "not from" it.
  const entries = entriesOf(query, period).length > 0 ? [] : entriesOf(all, period);
  if (entries.length === 0) return;
  const { t } = basis;
  question.has('list', 'where', 'when', 'sum', 'why');
  const answer = itemized({ question, basis, query: all, period, entries, on: '', isSpent: true });
  const head = t(
    `از «${place.name}» نه؛ از حساب‌های دیگر این‌ها بود.`,
    `Not from “${place.name}”; from other accounts there was this.`,
    `ليس من «${place.name}»؛ من حسابات أخرى كان هذا.`,
  );
  return { ...answer, text: `${head} ${answer.text}` };
}
