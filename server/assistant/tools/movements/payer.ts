// "آجیل یلدا رو من دادم یا امیر؟": nobody writes down who paid, but from whose account it went.
import type { Piece } from '../../household.ts';
import type { Question } from '../../question.ts';
import type { Heard } from '../../reading.ts';
import type { Answer } from '../../tool.ts';
import { isGivenName } from '../../words/people.ts';
import { itemized } from './lists.ts';
import { accountOf } from './payment.ts';
import { entriesOf, ever, type Query, queryOf } from './query.ts';

const deeds = new Set(['paid', 'bought', 'gave', 'took', 'came', 'account']);
const isDeed = ({ marks }: Heard) => marks.some((mark) => deeds.has(mark));
const isOr = ({ marks }: Heard) => marks.includes('or');
const me = new Set(['من', 'خودم']);

export function payerOf(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { words, heard, pieces } = reading;
  const isSomebody = ({ from, to, parts }: Piece) =>
    to - from === 1 && isGivenName(words[from]!.word) && parts.some(({ kind }) => kind === 'account');
  // "کادوی امیر" was for him: who paid stands beside "یا".
  const or = heard.find(isOr);
  const isChoice = (piece: Piece) =>
    or !== undefined && isSomebody(piece) && (piece.from === or.to || piece.to <= or.from);
  const payers = pieces.filter(isChoice);
  const matter = pieces.filter((piece) => !payers.includes(piece));
  const isOfMe = words.some(({ word }) => me.has(word));
  if (!or || !heard.some(isDeed) || matter.length === 0 || payers.length + Number(isOfMe) < 2) return;
  const query = queryOf(question.about(matter), 'hazine');
  const period = question.period ?? ever(basis);
  const entries = query ? entriesOf(query, period) : [];
  if (!query || entries.length === 0) return;
  question.has('or', ...deeds);
  for (const piece of pieces) question.take(piece);
  return accountOf({ question, basis, query, period, entries, on: '', isSpent: true });
}

/** "۲ تومن از کارتم کم شده": it went from another account than the one that was named. */
export function paidElsewhere(question: Question, query: Query): Answer | undefined {
  const { basis } = question;
  const [place, ...others] = query.picks;
  const isExact = query.least > 0 && query.most < Number.POSITIVE_INFINITY;
  if (!isExact || place?.kind !== 'account' || others.length > 0) return;
  const period = question.period ?? ever(basis);
  const all = { ...query, picks: [] };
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
