// "خرید دیروز رو بزن تو خوراک خانه", "کلاس زبان رو از حساب امیر دادیم نه خرج خونه": another category or account for what was recorded.
import type { Transaction } from '#core/model/records/transaction.ts';
import type { Named, Piece } from '../../household.ts';
import type { Question } from '../../question.ts';
import { isAccount, type Reading } from '../../reading.ts';
import type { Answer } from '../../tool.ts';
import { isAskedIn } from '../../words/asking.ts';
import { categoryName } from '../movements/naming.ts';
import { field, sure } from '../proposing.ts';
import { lineOf } from '../spending.ts';
import { clausesOf, isPersian } from './clauses.ts';
import { orderIn } from './orders.ts';
import { recordedAs } from './recorded.ts';

/**
 * Tested against the single word right before a piece, so it has to match that word whole.
 */
const into = /^(?:تو|توی|به|جزو|جزء|زیر|بشه|باشه|بشود|دسته|دستهی)$/;

/**
 * Found by accountIn or categoryIn, and read by refiled to tell the words of the place from the
 * words of the record.
 */
interface Refiled {
  readonly to: Named;
  /** The words that name the new place, and the old one where it is denied. */
  readonly places: readonly Piece[];
}

/**
 * One certain match or nothing: where two of the kind still fit after narrowing, the result is
 * undefined, so a change is never built on a guess. The parts count only where the piece as a
 * whole names nothing.
 */
const namedAs = ({ named, parts, said }: Piece, kind: Named['kind']): Named | undefined => {
  const all = (named.length > 0 ? named : parts).filter((one) => one.kind === kind);
  // "تفریح" is «تفریح و سفر», and not the cinema.
  const called = all.length > 1 ? all.filter(({ name }) => name.startsWith(said)) : all;
  return called.length === 1 ? called[0] : undefined;
};

/** "پیتزای دیروز رو ببر رو حساب امیر" */
function isMovedThere(reading: Reading, { from }: Piece): boolean {
  // Nearest word first: for "رو حساب امیر" with the piece at "امیر", before[0] is "حساب" and
  // before[1] is "رو". Positions ahead of the sentence become '', which matches neither pattern.
  const before = [1, 2].map((back) => reading.words[from - back]?.word ?? '');
  const isThere = before.some((word) => /^(?:به|رو|روی|تو|توی)$/.test(word)) && /^(?:حساب|کارت)$/.test(before[0]!);
  const isOrdered = clausesOf(reading).some(({ deed }) => deed?.tense === 'wish' && deed.who === 'you' && !deed.isNot);
  return isThere && isOrdered && reading.words.some(({ word }) => /^(?:منتقل|انتقال|ببر|جابجا|جابهجا|عوض)/.test(word));
}

/**
 * Tested from the start of the word only, so endings such as in "کارتم" pass too.
 */
const placeSaid = /^(?:کارت|حساب|نقد|کیف|جیب|خونه|خانه|خودم|من)/;

/** "از کارت امیر بود نه خونه", "نقدی دادیم نه کارت": what ends the sentence is no account by itself. */
function isOtherDenied({ words }: Reading, { to }: Piece): boolean {
  // Without a "نه" behind the piece this is -1, and the slice below would then take the whole
  // sentence; the check of at > 0 rules that out.
  const at = words.findIndex(({ word }, index) => index >= to && word === 'نه');
  const rest = words.slice(at + 1).filter(({ word }) => word !== 'از' && word !== 'با');
  // "نقدی دادیم نه کارت" leaves one word, "کارت", and passes. More than two words after "نه" are
  // taken for something other than a bare place.
  return at > 0 && rest.length > 0 && rest.length <= 2 && placeSaid.test(rest[0]!.word);
}

function accountIn(reading: Reading): Refiled | undefined {
  const places = reading.pieces.filter((piece) => isAccount(reading, piece));
  // Looks three words back, so that "نه از حساب امیر" still counts as denied with two words in
  // between.
  const isDenied = ({ from }: Piece) => [1, 2, 3].some((back) => reading.words[from - back]?.word === 'نه');
  const right = places.find((piece) => !isDenied(piece));
  const isMoved = places.length === 1 && isMovedThere(reading, places[0]!);
  // One account is not enough by itself, since naming it may only describe the record. Either a
  // second place is denied or the sentence orders a move.
  const isOther =
    (places.length === 2 && places.some(isDenied)) || (places.length === 1 && isOtherDenied(reading, places[0]!));
  const to = right && (isOther || isMoved) ? namedAs(right, 'account') : undefined;
  return to && { to, places };
}

function categoryIn(reading: Reading): Refiled | undefined {
  // "ببین تو قبضا حساب کردی" orders no change.
  if (!clausesOf(reading).some((clause) => /^(?:set|change)$/.test(orderIn(clause, reading) ?? ''))) return;
  // "دسته‌ی بستنی رو بکن کافه"
  const isOfCategory = reading.words.some(({ word }, at) => (at === 0 ? /^دسته/ : /^دسته(?:ش|شو|اش)$/).test(word));
  const isInto = (word = '') => into.test(word) || (isOfCategory && /^(?:بذار|بزار|بگذار|بکن|بزن|کن)$/.test(word));
  // The last fitting piece wins: in "خرید دیروز رو بزن تو خوراک خانه" it is the one behind "تو".
  // Pieces that name no single category are passed over.
  const last = reading.pieces.findLast(
    (piece) => isInto(reading.words[piece.from - 1]?.word) && namedAs(piece, 'category') !== undefined,
  );
  return last && { to: namedAs(last, 'category')!, places: [last] };
}

/** Undefined unless something else is named that went there. */
export function refiledIn(reading: Reading): Refiled | undefined {
  const { text, amounts, counts, pieces, words } = reading;
  if (isAskedIn(text) || !isPersian(text) || amounts.length + counts.length > 0) return;
  if (words.some(({ word }) => /^(?:بودجه|سقف|هدف|یادم|حذف|پاک)/.test(word))) return;
  // An account goes first; the category is looked for only where accountIn finds nothing.
  const found = accountIn(reading) ?? categoryIn(reading);
  // Compared by identity, which works because places holds the very objects of reading.pieces.
  // Copying a piece on the way would make this check pass for the place itself.
  return found && pieces.some((piece) => !found.places.includes(piece)) ? found : undefined;
}

/**
 * Takes the words of the place and of the time out of the sentence, searches the records with what
 * remains, and offers an edit of the one that fits.
 */
export function refiled(question: Question): Answer | undefined {
  const { basis, reading, chosen } = question;
  const { t, now } = basis;
  const found = refiledIn(reading);
  if (!found) return;
  const { to, places } = found;
  const denied = to.kind === 'account' ? reading.words.findIndex(({ word }) => word === 'نه') : -1;
  // In "کلاس زبان رو از حساب امیر دادیم نه خرج خونه" all from "نه" on is dropped, or "خونه" would
  // be searched for as part of the title.
  const isPlace = (at: number) =>
    places.some((piece) => at >= piece.from && at < piece.to) || (denied > 0 && at >= denied);
  const isTime = (at: number) => reading.times.some((time) => at >= time.from && at < time.to);
  const words = reading.words.flatMap(({ word }, at) => (isPlace(at) || isTime(at) ? [] : [word]));
  // A time that begins after now cannot be when the thing was recorded. With none left, recordedAs
  // looks through its own spans, 60 days and then 400.
  const time = reading.times.find(({ period }) => +period.from <= now)?.period;
  const all = recordedAs(question, words, time, []).filter(({ transactionType }) => transactionType !== 'enteghal');
  // A record chosen earlier counts only if it is still among the fits; otherwise the first of them
  // is taken.
  const one: Transaction | undefined = all.find(({ id }) => id === chosen?.id) ?? all[0];
  if (!one) return;
  const isCategory = to.kind === 'category';
  return sure(basis, {
    type: 'edit_transaction',
    summary: one.description ?? '',
    payload: { id: one.id, ...(isCategory ? { categoryId: to.id } : { accountId: to.id }) },
    fields: [
      ...field(t('تراکنش', 'Transaction', 'المعاملة'), lineOf(basis, one)),
      ...(isCategory
        ? field(t('دسته‌ی تازه', 'New category', 'الفئة الجديدة'), categoryName(basis, to.id))
        : field(t('حساب تازه', 'New account', 'الحساب الجديد'), to.name)),
    ],
  });
}
