// What is asked of somebody's income: "حقوقم", "درآمد نرگس بدون حقوق", "سود پاسارگاد". Undefined where the sentence is after something
// else, or holds what nobody here can explain.
import { recordedName } from '#core/model/given-names.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Piece } from '../../household.ts';
import { isPayee } from '../../payees.ts';
import type { Question } from '../../question.ts';
import type { Heard } from '../../reading.ts';
import { formsOf } from '../../words/endings.ts';
import { type Word, wordSet } from '../../words/spelling.ts';
import { ofCategory, ofTitles, type Picked, titlesOf } from '../movements/pick.ts';
import { type Earner, isWage, whoseIn } from './whose.ts';

/**
 * What frameOf understood, and the ground for the queries in earned.ts. Empty lists mean "no
 * limit", so a name that could not be explained must lead to no frame at all, not to an empty
 * list.
 */
export interface Frame {
  /** Empty for the household. */
  readonly earners: readonly Earner[];
  /** Empty for all income. */
  readonly sources: readonly Picked[];
  readonly without: readonly Picked[];
  /**
   * Decides the road: "wage" goes to the answers on wages, the others to comparison, monthly mean
   * and sum. "source" also has the parts listed by description.
   */
  readonly of: 'wage' | 'interest' | 'all' | 'source';
}

/** They ask for something else, wherever they stand. */
const elsewhere = new Set(
  'left balance account share loans cheques spending enough can may if future outlook dues must budget goal transfers withdrawn gave gaveBack lent borrowed owed owing count most least which who where why trend find transaction byMonth byDay byCategory byWeekday set edit delete remind note alert above below everything bought sold saved next worthIt inflation assets'.split(
    ' ',
  ),
);
/** "چقدش خرج شده", "چندم میاد", "خلص لو بعد اكو منه" */
const besides =
  /خرج|بعدی|آینده|(?<!\p{L})تا حقوق|چندم|معمولا|خلص|باقي|(?:^|\s)(?:اكو|ظل)(?=\s|$)|عادة|usually|spend|spent/iu;
const interest = wordSet('سود بهره فایده interest فائدة فائده فوائد الفائدة الفائده الفوائد فايدة');
const bank = wordSet('بانک بانکی سپرده پس‌انداز پس انداز حساب bank deposit savings بنك البنك وديعة الوديعة');
/** How an income is asked after, beside its marks. */
const plain = wordSet(
  'کامل کم کسر ناقص درست همون همیشه مثل فیش دریافتی پرداختی خالص میزان مبلغ الان حالا خانم آقا جان جانم جون عزیزم گرفته میگیره دارم داره هنوز نشده بیرون',
);
/**
 * Matches the start of a spoken verb form, such as "درمیاره", which is why it is tested on single
 * words.
 */
const earning = /^در(?:اور|می?ار|میا)/;

/**
 * The end is exclusive, in step with the slice by which a piece's words are taken.
 */
const holds = ({ from, to }: Piece, at: number) => at >= from && at < to;
const isElsewhere = ({ marks }: Heard) => marks.some((mark) => elsewhere.has(mark));

function categoryCalled(basis: Basis, name: string): readonly Picked[] {
  // Compared by recorded name and among income categories only, so a spending category of the same
  // name is not taken. Gives an empty list if the household has none.
  const found = [...basis.categories.values()].find(
    (one) => one.type === 'daramad' && recordedName('transaction-category', one.name) === name,
  );
  return found ? [ofCategory(basis, found)] : [];
}

export function frameOf(question: Question): Frame | undefined {
  const { basis, reading } = question;
  const { words, heard, pieces, unknown, amounts, text } = reading;
  const isSaid = (...marks: readonly string[]) => heard.some((one) => one.marks.some((mark) => marks.includes(mark)));
  const isOfWage = words.some(isWage);
  const isInterest = ({ word }: Word) => formsOf(word).some((form) => interest.has(form));
  // Wages win where both are said, so a sentence is never about both.
  const isOfInterest = !isOfWage && words.some(isInterest);
  const isEarned = isSaid('income', 'benefit') || words.some(({ word }) => earning.test(word));
  // "حقوقم از کی شد ۴۶ تومن؟"
  const isSince = isOfWage && isSaid('when') && words.some(({ word }) => word === 'شد' || word === 'شده');
  // A sum in the sentence mostly means that something is to be recorded or sought, so it ends the
  // matter here. The exception is asking since when the wage has been that high.
  if ((amounts.length > 0 && !isSince) || heard.some(isElsewhere) || besides.test(text)) return;
  // "متى ينزل الراتب", "حقوق کیه": that is still to come.
  const isOver = isSince || isSaid('came', 'got', 'took', 'last', 'previous', 'compare', 'more', 'less');
  // "When" passes only with a word that puts it in the past, and not even then if "arrives" was
  // heard.
  if (isSaid('when') && (!isOver || isSaid('arrives'))) return;
  const whose = whoseIn(question);
  // "امیر ماهی چند میگیره"
  const isTaking = whose.earners.length > 0 && isSaid('arrives', 'took', 'got') && isSaid('sum');
  if (!isOfWage && !isOfInterest && !isEarned && !isTaking) return;
  // The position of "without" among the words. Infinity where it was not said makes each later
  // "stands after it" false with no extra test.
  const exceptAt = heard.find(({ marks }) => marks.includes('without'))?.from ?? Number.POSITIVE_INFINITY;
  const isKnown = (word: Word) => whose.words.has(word) || plain.has(word.word) || isWage(word) || isInterest(word);
  const [sources, without]: [Picked[], Picked[]] = [[], []];
  for (const piece of pieces) {
    // In "سود پاسارگاد" the name is that of an account and tells where the interest is paid, so it
    // is not looked up as a source.
    const isOfBank = isOfInterest && piece.named.some(({ kind }) => kind === 'account');
    const own = words.slice(piece.from, piece.to);
    // A piece made up of words already explained, such as the person or the wage, would otherwise
    // be sought as a source and fail.
    if (isOfBank || own.every((word) => isKnown(word) || (isOfInterest && bank.has(word.word)))) continue;
    const category = piece.named.find(({ id }) => basis.categories.get(id)?.type === 'daramad');
    const titles = titlesOf(basis, piece.titles, 'daramad');
    // One piece that is neither an income category nor the title of an income makes the whole
    // question unanswerable; skipping it would give a sum for something else than was asked.
    if (!category && titles.length === 0) return;
    // A category goes before titles, as it also takes in entries whose description does not hold
    // the word.
    const pick = category ? ofCategory(basis, category) : ofTitles(piece.said, titles);
    (piece.from > exceptAt ? without : sources).push(pick);
  }
  // In "درآمد نرگس بدون حقوق", "without" is word 2 and the wage word 3, so wages are left out. If
  // no wage is said the index is -1 and this is false.
  const isWithoutWage = words.findIndex(isWage) > exceptAt;
  if (isWithoutWage) without.push(...categoryCalled(basis, 'حقوق'));
  // A word nobody knows is forgiven where it belongs to a payee or lies inside a piece, because
  // pieces were explained above.
  const isStrange = (word: Word) =>
    !isKnown(word) && !isPayee(word, reading) && !pieces.some((piece) => holds(piece, words.indexOf(word)));
  // "Without" followed by nothing that could be found ends it too, else the full income would be
  // told as if something had been left out.
  if (unknown.some(isStrange) || (exceptAt < words.length && without.length === 0)) return;
  const frame = { earners: whose.earners, without };
  const isOnlyWage = { ...frame, sources: categoryCalled(basis, 'حقوق'), of: 'wage' } as const;
  // A wage together with another source has no single kind, so it is given up. A wage after
  // "without" does not count as asked for.
  if (sources.length > 0) return isOfWage && !isWithoutWage ? undefined : { ...frame, sources, of: 'source' };
  if (isOfWage && !isWithoutWage) return isOnlyWage;
  // Persons are dropped: interest is sought by its category, over the whole household.
  if (isOfInterest) return { ...frame, earners: [], sources: categoryCalled(basis, 'سود بانکی'), of: 'interest' };
  // "امیر ماهی چند میگیره" names no income, so it is read as his wage; with a word of income or
  // earning it covers all that he earned.
  return isTaking && !isEarned ? isOnlyWage : { ...frame, sources: [], of: 'all' };
}
