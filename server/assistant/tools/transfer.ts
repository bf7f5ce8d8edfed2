// "۵ میلیون از پس‌انداز زدم به خرج خانه", "از خودپرداز یک میلیون گرفتم": money that goes from one of the own accounts to another.
import { startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { isHomeCurrency, rialsOf } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Named, Piece } from '../household.ts';
import { endsOf } from '../moved.ts';
import { type Question, Unclear } from '../question.ts';
import type { Answer } from '../tool.ts';
import { wordSet } from '../words/spelling.ts';
import { accountCalled, plainlyTold } from './plainly-told.ts';
import { field, howMuch, momentOf, saidAmount, sure, usually } from './proposing.ts';

/**
 * Just these two fields, so that a name found in the sentence and a full account record both fit.
 */
type Account = Pick<HesabBanki, 'id' | 'name'>;

/**
 * Persian, English and Arabic words stand together in one set; the language of the sentence is not
 * looked at.
 */
const target = wordSet('به تو توی داخل رو روی to into in إلى الی ل على في ب');
const source = wordSet('از from من');
/** Behind these verbs comes where it went: "ریختم پاسارگاد". */
const moved = wordSet('رفت اومد انداختم ریختم ریختیم زدم زدیم بردم بردیم گذاشتم گذاشتیم');

/** "به پس‌انداز" is where the money goes, wherever that stands in the sentence. */
function isTarget({ reading: { pieces, words, text } }: Question, { id }: Account): boolean {
  // Looks at up to three words before the piece that holds the account, nearest first. In "زدم به
  // خرج خانه" the first is "به" and the second "زدم". At the start of the sentence they are empty
  // strings.
  const piece = pieces.find(({ named, parts }) => [...named, ...parts].some((one) => one.id === id));
  const [first = '', second = '', third = ''] = [1, 2, 3].map((back) => words[(piece?.from ?? 0) - back]?.word ?? '');
  // A "from" directly before the account outweighs all the tests below, so it has to come first.
  if (source.has(first)) return false;
  if (/شارژ کرد/u.test(text)) return true;
  // "ریختم کارت امیر"
  if (/^(?:کارت|حساب)$/.test(first) && moved.has(second)) return true;
  // A preposition may also stand two or three words back, as in "به کارت …", unless the second
  // word back is a "from". Directly before the account, a preposition or a verb of moving is
  // enough.
  return target.has(first) || moved.has(first) || (!source.has(second) && (target.has(second) || target.has(third)));
}

/** "نقدًا من بطاقة البيت" */
function isSource({ reading: { pieces, words } }: Question, { id }: Account): boolean {
  const piece = pieces.find(({ named, parts }) => [...named, ...parts].some((one) => one.id === id));
  // "از صادرات بردم ملت": the "از" belongs to the other one.
  const other = pieces.findLast(({ to }) => to <= (piece?.from ?? 0))?.to ?? 0;
  // Words before the end of the previous piece are blanked, so they cannot count for this account.
  // In the example, "ملت" sees only "بردم", finds no preposition and is not a source.
  const side = [1, 2, 3]
    .map((back) => (piece?.from ?? 0) - back)
    .map((at) => (at >= other ? (words[at]?.word ?? '') : ''))
    .find((word) => source.has(word) || target.has(word));
  // The nearest preposition decides. With none within reach the answer is false, which means not
  // known rather than a target.
  return side !== undefined && source.has(side);
}

/** Where the sentence says both, whatever else it names. */
function endsTold({ reading }: Question): readonly [Named, Named] | undefined {
  // Gives a pair only when each side comes down to exactly one account; otherwise undefined, and
  // transfer() goes by the order of the words. Accounts named directly go before those that are
  // only parts of a piece.
  const ends = endsOf(reading);
  const accountsOf = ({ named, parts }: Piece) => {
    const isOf = ({ kind }: Named) => kind === 'account';
    return named.some(isOf) ? named.filter(isOf) : parts.filter(isOf);
  };
  // "از حقوقم زدم به حساب نرگس": the other one's wage.
  const onlyOf = (all: readonly Named[], others: readonly Named[]) => {
    // If one side has a single account, it is struck from the other side. Sources A and B with
    // target B leave A to B. If both sides hold only A, both become empty and nothing is told.
    const own = all.filter(({ id }) => others.length !== 1 || id !== others[0]!.id);
    return own.length === 1 ? own[0] : undefined;
  };
  if (!ends) return;
  const [sources, targets] = [accountsOf(ends.from), accountsOf(ends.to)];
  const [from, to] = [onlyOf(sources, targets), onlyOf(targets, sources)];
  return from && to ? [from, to] : undefined;
}

/** "از حساب نرگس بردار بذار پس‌انداز" */
const orders = /^(?:بردار|ببر|بریز|بزن|منتقل|جابجا|جابهجا)/;

/**
 * In days: how far back earlier transfers are looked at.
 */
const year = 365;
/**
 * With fewer earlier transfers into an account than this, habit says nothing and the source is
 * asked for, even if they all agree.
 */
const fewest = 3;

/**
 * In rials, so five million tomans. It is handed to usually() together with the amounts of earlier
 * transfers.
 */
const usualTransfer = 50_000_000;
/**
 * Ends at the start of tomorrow, so transfers written down today count as well.
 */
const lately = ({ db, owner, now }: Basis) =>
  transactionsBetween(db, owner, startOfDay(now, -year), startOfDay(now, 1)).filter(
    ({ transactionType }) => transactionType === 'enteghal',
  );

/** "از جیبم گذاشتم روی پس‌انداز" */
const fromPurse = /(?<!\p{L})از\s(?:تو\S*\s)?(?:جیب|کیف)(?:م|مون)?(?!\p{L})/u;

/** From where money went there the last times; else it is asked. */
function sourceFor(question: Question, to: Account, accounts: readonly HesabBanki[]): Account | undefined {
  // Tries the evidence in order of strength: what the user chose, a purse named in the sentence,
  // then habit. Only when none of them settles it does it ask.
  const { basis, chosen } = question;
  // A chosen id that is not among these accounts gives undefined, and transfer() then drafts
  // nothing; the question is not put a second time.
  if (chosen?.kind === 'account') return accounts.find(({ id }) => id === chosen.id);
  // "My pocket" is clear only with exactly one cash account, and only if the money does not go
  // into that same account. With two of them, habit decides or the user is asked.
  const purses = fromPurse.test(question.reading.text) ? accounts.filter(({ noe }) => noe === 'cash') : [];
  if (purses.length === 1 && purses[0]!.id !== to.id) return purses[0];
  const before = lately(basis).filter(({ hesabBankiMaghsadId }) => hesabBankiMaghsadId === to.id);
  // The last ones tell: habits change.
  const [from, ...others] = new Set(before.slice(0, fewest).map(({ hesabBankiId }) => hesabBankiId));
  // If the three latest came from A, A and A, the set has one member and A is taken. A, A and B
  // leave a second member, so it is asked, as it is when A is no longer among the accounts.
  const known = before.length >= fewest && others.length === 0 ? accounts.find(({ id }) => id === from) : undefined;
  if (known) return known;
  // Thrown and not returned, so that it ends transfer() and told() as well. The destination is
  // left out of the options, and each option has the kind that `chosen` is tested for above.
  throw new Unclear({
    prompt: basis.t('از کدام حساب برداشتی؟', 'From which account did it come?', 'من أي حساب؟'),
    options: accounts.filter(({ id }) => id !== to.id).map(({ id, name }) => ({ kind: 'account', id, label: name })),
  });
}

/** "هر ماه ۵ میلیون از حقوق امیر بره پس‌انداز", and not "هر ماه میریختم، این ماه هم ریختم" */
const repeating =
  /^(?!.*(?<!\p{L})(?:ریخت|زد|گذاشت|برد|فرستاد|کرد|داد|رفت)(?:م|یم)?(?!\p{L})).*(?<!\p{L})(?:هر (?:ماه|برج|هفته)|ماهی|ماهانه|خودکار|اتوماتیک)(?!\p{L})/u;

/** "از حقوق بازنشستگی‌ام ۲ میلیون به حساب صادرات واریز کردم" comes from outside the books. */
const ofPension = /(?<!\p{L})از\s(?:(?:حقوق|پول)\s)?(?:بازنشستگی|مستمری|یارانه)/u;

/**
 * Money between two accounts that are already settled; the amount is in rials. Both
 * transferDraft() and eachMonth() take it.
 */
interface Moved {
  readonly from: Account;
  readonly to: Account;
  readonly amount: number;
}

/** Nothing moves money between accounts by itself. */
function eachMonth(question: Question, { from, to, amount }: Moved): Answer {
  // Drafts nothing. The sentence repeats the sum and both names, so the user sees what was
  // understood.
  const { t, money } = question.basis;
  question.takeAll();
  const sum = money.ofRials(amount);
  return {
    text: t(
      `انتقال خودکار بین حساب‌ها نداریم. هر بار که ${sum} از «${from.name}» به «${to.name}» زدی، همین‌جا بگو تا ثبتش کنم؛ اگر بخواهی، روزش را هم یادت می‌اندازم.`,
      `There are no automatic transfers between accounts. Tell me each time you move ${sum} from “${from.name}” to “${to.name}”, and I record it; I can also remind you of the day.`,
      `لا توجد تحويلات تلقائية بين الحسابات. أخبرني كلما نقلت ${sum} من «${from.name}» إلى «${to.name}» لأسجّله، ويمكنني تذكيرك باليوم أيضًا.`,
    ),
  };
}

/**
 * Finds the two ends from the surest reading to the weakest: the plain wording, then both ends
 * told, then the accounts in the order they are named. Undefined means that this is no transfer,
 * and leaves the sentence to the caller.
 */
export function transfer(question: Question): Answer | undefined {
  const { basis } = question;
  const { t, recordsOf, rates } = basis;
  // Accounts in a foreign currency stay out, because a transfer here has one amount in rials for
  // both ends. An account without a currency counts as one in home money.
  const accounts = recordsOf('hesab-banki', HesabBanki).filter(
    ({ currencyId }) => !currencyId || isHomeCurrency(currencyId),
  );
  const plain = plainlyTold(question.reading.text);
  // Tested only when the plain wording did not match, and before accounts are looked for, since a
  // pension paid into an account has no source among the own accounts.
  if (!plain && ofPension.test(question.reading.text)) return;
  // Keeps the name beside the account, so that a name without an account can be told from an end
  // that was not named at all.
  const called = [plain?.from, plain?.to].map((name) =>
    name ? { name, account: accountCalled(question, name) } : undefined,
  );
  // A name that no account bears is reported back. Going on without it would let habit or word
  // order put another account in its place.
  const strange = called.find((one) => one && !one.account);
  if (strange) {
    question.takeAll();
    return {
      text: t(
        `حسابی به نام «${strange.name}» ثبت نشده است. آن را در «حساب‌ها» اضافه کن، یا بگو کدام حساب را می‌گویی.`,
        `There is no account called “${strange.name}”. Add it under “Accounts”, or say which one you mean.`,
        `لا يوجد حساب باسم «${strange.name}». أضفه في «الحسابات» أو قل أي حساب تقصد.`,
      ),
      links: [{ title: t('حساب‌ها', 'Accounts', 'الحسابات'), route: '/app/hesab-banki' }],
      isAsking: true,
    };
  }
  // In this function `target` is an account and hides the word set of the same name, which
  // isTarget() and isSource() use.
  const [source, target] = called.map((one) => one?.account);
  const told = target ? undefined : endsTold(question);
  // Both ends told make exactly two accounts. Otherwise all named accounts count, and a third one
  // makes the sentence too unclear for a transfer.
  const [first, second, ...others] = told ?? (question.reading.pieces.length > 0 ? question.allNamed('account') : []);
  if (others.length > 0) return;
  // A withdrawal names at most one account of its own; with a second one the sentence is treated
  // as an ordinary transfer.
  const isCash = question.has('atm', 'withdrawn') && !second;
  const amount = saidAmount(
    question,
    usually(
      lately(basis).map((one) => rialsOf(one, rates) ?? 0),
      usualTransfer,
    ),
  );
  const at = momentOf(question);
  // Zero, null and undefined all lead to the question for the amount, unlike in edit(), where null
  // has an answer of its own.
  if (!amount) return howMuch(question);
  if (!at) return;
  const wallets = accounts.filter(({ noe }) => noe === 'cash');
  // Runs only once amount and day are known. sourceFor() may throw a question, and asked earlier
  // it would come before the one about the amount.
  const ends = (): readonly [Account | undefined, Account | undefined] => {
    if (target) return [source ?? sourceFor(question, target, accounts), target];
    if (told) return told;
    if (first && second)
      return isTarget(question, first) || isSource(question, second) ? [second, first] : [first, second];
    // Cash taken out goes into the only cash account; with none or several nothing is drafted.
    // Otherwise the one named account must stand as the destination, so "from savings" alone is
    // not enough.
    const to = isCash ? (wallets.length === 1 ? wallets[0] : undefined) : first;
    if (!to || (!isCash && !isTarget(question, to))) return [undefined, undefined];
    // "Took out 500k cash" names only where it went.
    const isNamed = isCash && first !== undefined && first.id !== to.id;
    // In a withdrawal the one account named is the source, unless it is the wallet itself; then
    // the source is looked for as usual.
    return [isNamed ? first : sourceFor(question, to, accounts), to];
  };
  const [from, to] = ends();
  // A transfer from an account to itself would move nothing, so it is not drafted.
  if (!from || !to || from.id === to.id) return;
  // Comes after the ends are settled, because the answer names both accounts and the sum.
  if (repeating.test(question.reading.text)) return eachMonth(question, { from, to, amount });
  // "شارژ" and the verbs of an order say what to do here and name nothing further, so they are
  // taken along with the rest.
  for (const piece of question.reading.pieces) if (piece.said === 'شارژ') question.take(piece);
  for (const word of question.reading.unknown) if (orders.test(word.word)) question.take(word);
  return transferDraft(basis, { from, to, amount }, at);
}

/**
 * Also used for money that a member of the household gives back. The payload holds the exact
 * moment in UTC, while the user sees only the Jalali day.
 */
export function transferDraft(basis: Basis, { from, to, amount }: Moved, at: Date): Answer {
  const { t, language } = basis;
  return sure(basis, {
    type: 'create_transfer',
    summary: `${from.name} ← ${to.name}`,
    payload: { amount, accountId: from.id, toAccountId: to.id, dateIso: at.toISOString() },
    fields: [
      ...field(t('از', 'From', 'من'), from.name),
      ...field(t('به', 'To', 'إلى'), to.name),
      ...field(t('روز', 'Day', 'اليوم'), formatJalaliDateLong(at, language)),
    ],
  });
}
