/*
 * Words questions about possessions and prices as one Persian sentence. The functions take the
 * thing from the marks or, failing that, from the text, bring its name into the form used by the
 * market or the house, and put it in guillemets. The marks that are present and the words of the
 * text then decide which sentence is built, so the order of the checks in a function is its order
 * of precedence. An undefined result means that there is no plain wording, for instance when no
 * thing was found. A time that is over turns questions of count and wealth to the past.
 */
import { accountAs, counted, heldAs, isGold, isTraded, named, thingIn, tradedAs } from './holdings.ts';
import { dearer } from './single.ts';
import type { Meant, Way } from './ways.ts';

/**
 * Empty and false parts drop out, so callers can write a condition in place of a part.
 */
const joined = (...parts: readonly (string | false | undefined)[]) => parts.filter(Boolean).join(' ');
const both = (what: string, what2: string | undefined, nameOf = heldAs) =>
  what2 && nameOf(what2) !== what ? `«${what}» و «${nameOf(what2)}»` : named(what);
/**
 * With one of these in the text the second thing is left out of the sum and not added to it. The
 * space after "جز" keeps longer words with that beginning from matching.
 */
const left = /بدون|منهای|غیر|جز |حساب نکن|without|excluding|except/iu;

const present = /امروز|امشب|الان|حالا|اکنون|فعلا|این روز|این لحظه/u;

/** A time that was named here, and not in the sentence before. */
const pastIn = ({ marks: { when, when2 }, text }: Meant): string | undefined =>
  [when2, when].find((time) => time && text.includes(time) && !present.test(time));

function count(meant: Meant) {
  const { what2, who } = meant.marks;
  const what = thingIn(meant);
  if (!what) return;
  if (/متر/u.test(meant.text) && !isTraded(what)) return `«${what}» چند متر است؟`;
  // "مثقال" is a measure here: it comes back as "مثقال طلا", and what is counted is "طلا".
  const name = heldAs(what).replace('مثقال ', '');
  const names = both(name, left.test(meant.text) ? undefined : what2);
  // "چند گرم طلا فروختن"
  if (/(?<!\p{L})فروخت/u.test(meant.text)) return joined(meant.marks.when, 'چقدر', names, 'فروختیم؟');
  const past = pastIn(meant);
  if (past) return `${past} چقدر ${names} داشتیم؟`;
  // "سرویس طلای نرگس" is a goal.
  return who && isGold(name) ? worthOf(name, who) : joined('چقدر', names, who, 'داریم؟');
}

/**
 * For gold the owner is put inside the name, and a bare "طلا" takes the joining letter: with
 * "نرگس" it gives "طلای نرگس". For other things the person is dropped.
 */
const worthOf = (name: string, who?: string) =>
  isGold(name)
    ? `ارزش ${named(who ? `${name.replace(/^طلا$/u, 'طلای')} ${who}` : name)} که داریم چقدر است؟`
    : `ارزش «${name}» ما چقدر است؟`;

const selling = /فروش|فروخ|آب کن|ببرم|بدم|میخرن|می‌خرن|دست|بره|بنگاه|مشتری|بيع|بعت|بعنا|sell|sold/iu;

function worth(meant: Meant) {
  const { what2, who, count: many } = meant.marks;
  const what = thingIn(meant);
  if (!what) return;
  const past = pastIn(meant);
  // The worth of a traded thing in the past is asked as how much of it was held then.
  if (past && isTraded(what)) return `${past} چقدر «${heldAs(what)}» داشتیم؟`;
  if (many) {
    // "دوتا" and "سکه تمام" give "دو تا «سکه امامی»", which is asked with its buying price. Half
    // of a holding is worded as a sale instead.
    const part = counted(many, tradedAs(what));
    return part.startsWith('نصف') ? `اگر ${part} را بفروشیم چقدر می‌شود؟` : `${part} را چند می‌خرند؟`;
  }
  const name = heldAs(what);
  // "قسطش هم که مونده": what is still owed for it is known.
  const isOwed = /قسط|وام|ودیعه/u.test(what2 ?? '');
  // A second thing makes it a joint sale, but a loan or an instalment in its place is not sold and
  // is left out of the names.
  return what2 ? `اگر ${both(name, isOwed ? undefined : what2)} را بفروشیم چقدر می‌شود؟` : worthOf(name, who);
}

function profit(meant: Meant) {
  const { text, marks } = meant;
  const { what2, when, amount } = marks;
  const what = thingIn(meant);
  if (!what) {
    // "کمتر" alone is enough to ask which asset did worst; the best one needs a word for "which",
    // or else the gain of all assets is asked.
    const isLeast = /کمتر|أقل|اقل|least/iu.test(text);
    return isLeast || /کدوم|کدام|أي |which/iu.test(text)
      ? joined('کدام دارایی ما', when, isLeast ? 'کمتر' : 'بیشتر', 'سود کرده؟')
      : joined('دارایی‌هایمان', when, 'چقدر سود کرده؟');
  }
  const name = tradedAs(what);
  if (what2 && what2 !== what) return joined(when, named(name), 'بیشتر سود کرده یا', `«${tradedAs(what2)}»؟`);
  // A sum together with a word of selling is a price that is being considered. Otherwise the time
  // is kept for traded things alone.
  return amount && selling.test(text)
    ? `اگر «${name}» را ${amount} بفروشیم چقدر سود می‌کنیم؟`
    : joined(named(name), 'ما', isTraded(name) && when, 'سود کرده یا ضرر؟');
}

const dated = /(?<!\p{L})(?:کی|کیه|چه سالی|چه ماهی|چه روزی|تاریخ|چند وقت|متى|يمته|تاريخ|when)(?!\p{L})/iu;

function paid(meant: Meant) {
  const { text } = meant;
  const what = thingIn(meant);
  if (!what) return;
  // A jewel is looked up among the purchases of gold, so "گردنبند" is asked as "طلا".
  const name = isGold(what) ? 'طلا' : tradedAs(what);
  if (/خرید و فروش/u.test(text)) return `خرید و فروش‌های «${name}» را نشان بده`;
  return joined(named(name), 'را', isTraded(name) && pastIn(meant), dated.test(text) ? 'کی خریدیم؟' : 'چند خریدیم؟');
}

const owed = /بدهی|قرض|وام|قسط|چک/u;

/** Who wants to buy another car sells none of these. */
const isOwned = /^(?:ی[هک] )?(?:ماشین|خودرو|آپارتمان|خونه|خانه|زمین|باغ|سکه|طلا|دلار)/u;

const toBuy = /بخر|خریدن|شراء|(?<!\p{L})[ان]شتري|\bbuy/iu;

/** What is sold, or the money of an account, and what it has to pay for. */
function enough({ marks, text }: Meant) {
  const { what, what2, who, who2, amount, account, count: many } = marks;
  // Dollars in an account are treated as a thing to sell, while another account is a purse whose
  // money either reaches or does not.
  const isForeign = /دلار/u.test(account ?? '');
  if (account && !isForeign) {
    const [held, need] = [accountAs(account).replace(/^کارت /u, 'حساب '), what2 ?? what];
    // With neither a sum nor a thing to pay for, this gives undefined, as there is nothing to
    // measure the account against.
    if (amount || !need) return amount && `پول ${held} به ${amount} می‌رسد؟`;
    return owed.test(need)
      ? `پول ${held} برای تسویه ${need} کافی است؟`
      : `پول ${held} به ${counted(many, tradedAs(need))} می‌رسد؟`;
  }
  // "با پولش میشه آپارتمان خرید" names what is bought, and what is sold was said before.
  if (what && !what2 && /(?<!\p{L})(?:باهاش|باش|با پولش|با همین پول|بيها|with it)(?!\p{L})/iu.test(text)) return;
  // "هل يكفي مالنا لشراء ليرة" sells none.
  if (what && !what2 && toBuy.test(text) && !selling.test(text))
    return `موجودی پس‌انداز برای ${counted(many ?? '۱', tradedAs(what))} کافی است؟`;
  // When the dollars are what is sold, the marked thing is free to be the need, and it is taken up
  // as such further down.
  const sold = isForeign ? account : what;
  if (!sold) return 'چه چیزهایی داریم که زود بفروشیم؟';
  // A counted thing goes by its market name, an uncounted one by its household name, so "سکه"
  // alone stands for coins of all kinds.
  const head = `اگر ${many ? counted(many, tradedAs(sold)) : named(heldAs(sold))} را بفروشیم`;
  if (amount) return `${head} به ${amount} می‌رسد؟`;
  const people = who && (who2 ? `${who} و ${who2}` : who);
  // The first that is present wins: the second thing, the people to be paid, the thing wanted for
  // dollars, and last a word of debt in the text.
  const need = what2 ?? people ?? (isForeign ? what : undefined) ?? text.match(owed)?.[0];
  if (!need) return `${head} چقدر می‌شود؟`;
  // A need that starts with "پول" loses that word, since the sentence brings its own.
  return isOwned.test(need) ? `${head} پولش کافی است؟` : `${head} پول ${need.replace(/^پول /u, '')} جور می‌شود؟`;
}

const everyCoin = '«سکه امامی» و «نیم‌سکه» و «ربع‌سکه»';

function wealthThen(meant: Meant) {
  const past = pastIn(meant);
  return past && `دارایی‌های ما ${past} چقدر بود، جلو رفتیم یا عقب؟`;
}

/**
 * A marked exclusion wins. Otherwise a word such as "بدون" has to be in the text, and the second
 * thing is preferred to the first, which may be the wealth itself.
 */
const omittedIn = ({ text, marks: { what, what2, without } }: Meant) =>
  (without ?? (left.test(text) ? (what2 ?? what) : undefined))?.replace(/^ملک.*/u, 'املاک');

function everything(meant: Meant) {
  const { text, marks } = meant;
  const { what, what2 } = marks;
  if (/درصد|سهم|نسبة|بالم|percent|share/iu.test(text) && what)
    return `سهم ${both(heldAs(what), what2).replace('«سکه‌ها»', everyCoin)} از کل دارایی چند درصد است؟`;
  if (/لیست|فهرست|ریز|تک تک|قائمة|list/iu.test(text)) return 'همه چیزهایی که داریم را با قیمت بگو';
  const without = omittedIn(meant);
  if (without) return `کل دارایی بدون «${without}» چقدر است؟`;
  return /(?<!\p{L})(?:به دلار|ب دلار|بالدولار|in dollars)/iu.test(text)
    ? 'کل دارایی ما به دلار چقدر است؟'
    : (wealthThen(meant) ?? 'روی هم چقدر دارایی داریم؟');
}

/** "ثروتمون بدون ماشین", and what is owned without the debts is just that. */
function net(meant: Meant) {
  const without = omittedIn(meant);
  return without && !/بدهی|قرض|وام|دیون|debt/iu.test(without)
    ? `خالص دارایی بدون «${without}» چقدر است؟`
    : (wealthThen(meant) ?? 'دارایی منهای بدهی چقدر است؟');
}

const buying = /(?<!\p{L})(?:با|بذارم|دارم|بدم|بخرم|می‌?دن|أشتري|اشتري|buy|get)(?!\p{L})|چند? ?(?:تا|گرم)/iu;

function priceNow(meant: Meant) {
  const { marks, text } = meant;
  const { what2, amount, each, count: many } = marks;
  const said = thingIn(meant);
  if (!said) return 'قیمت‌ها امروز چطور است؟';
  // A thing without a daily price, and with no other mark, is asked under the name that was typed.
  if (!hasPrice(said) && !amount && !each && !many && !what2) return `«${said}» چنده؟`;
  const name = tradedAs(said);
  if (/حباب|فقاعة|premium/iu.test(text)) return `حباب «${name}» چقدر است؟`;
  if (what2 && /برابر|با چند|يساوي|يعادل|equal|how many/iu.test(text))
    return `یک «${name}» با چند «${tradedAs(what2)}» برابر است؟`;
  // Has to come before the price level below, which would read the money to spend as a price to be
  // reached.
  if (amount && buying.test(text)) return `با ${amount} چند ${/طلا/u.test(name) ? 'گرم ' : ''}«${name}» می‌شود خرید؟`;
  const level = each ?? amount;
  if (level)
    return /موند|مانده|باقي|left/iu.test(text)
      ? `«${name}» چقدر مانده تا ${level}؟`
      : `قیمت «${name}» به ${level} رسیده؟`;
  if (many) return `${counted(many, name)} الان چند می‌شود؟`;
  return `قیمت ${both(name, what2, tradedAs)} امروز چند است؟`;
}

/**
 * The keys are stems: the pattern that uses them swallows the letters behind, so "اول تابستون" and
 * "اول تابستان" both become "اول تیر".
 */
const seasons: Readonly<Record<string, string>> = { بهار: 'فروردین', تاب: 'تیر', پاییز: 'مهر', زمست: 'دی' };

/** Prices are those of a day: "شب یلدا" is 30 Azar, "اول پاییز" 1 Mehr and "عید" the first day of the year. */
const dayIn = (when: string): string =>
  when
    .replace(/(?:پارسال|سال پیش) همین موقع/u, 'پارسال این موقع')
    .replace(/(?:شب )?یلدا/u, '۳۰ آذر')
    .replace(/(?<!قبل |قبل از |\p{L})(?:عید|نوروز)(?: امسال| گذشته)?(?! فطر)/u, '۱ فروردین')
    .replace(/(?:اول|اوایل) (بهار|تاب|پاییز|زمست)\p{L}*/u, (_, season: string) => `اول ${seasons[season]}`)
    .replace(/(?<![\d۰-۹])(?:۹|9)([\d۰-۹])(?![\d۰-۹])/u, '۱۳۹$1')
    .replace(/^([۱1][۳۴34][\d۰-۹]{2})$/u, 'سال $1');

function priceThen(meant: Meant) {
  const what = thingIn(meant);
  const { when } = meant.marks;
  if (!what || !when) return;
  // "وقتی جنگ شد": nobody wrote down when that was.
  const isTold = /[\d۰-۹]/u.test(when) || !/وقت|روزی که|زمانی که/u.test(when);
  return `قیمت «${tradedAs(what)}» ${isTold ? dayIn(when) : 'آن روز'} چند بود؟`;
}

/** "نسبت به هفته پیش" is seven days ago, and no day of a whole week. */
const sinceIn = (when: string): string =>
  dayIn(when)
    .replace(/^(?:از )?هفته[\s‌]?ی? ?(?:پیش|قبل|گذشته)$/u, 'از ۷ روز پیش')
    .replace(/^(?:از )?ماه (?:پیش|قبل|گذشته)$/u, 'از ۳۰ روز پیش')
    .replace(/^(?:از )?(?:پارسال|سال (?:پیش|قبل|گذشته)|یک ساله)$/u, 'یک سال گذشته');

/** Of these the price of each day is known; what else people buy has the price that was paid. */
const hasPrice = (what: string) =>
  isTraded(tradedAs(what)) || isOwned.test(what) || /ارز|پوند|درهم|نقره|بیت|کوین|نفت/u.test(what);

function priceChange(meant: Meant) {
  const what = thingIn(meant);
  // Things without a daily price are handed to dearer, which is given the whole meaning and not
  // just the name.
  if (what && !hasPrice(what)) return dearer(meant);
  const { what2, when, when2 } = meant.marks;
  // The second time is the start of the comparison when there is one: "هفته پیش" gets "از" in
  // front and comes out as "از ۷ روز پیش".
  const since = when2 ? sinceIn(`از ${when2}`) : when && sinceIn(when);
  return what && joined('قیمت', both(tradedAs(what), what2, tradedAs), since, 'بالا رفته یا پایین آمده؟');
}

/** What the household owns, and what it costs today. */
export const owned: ReadonlyMap<string, readonly Way[]> = new Map([
  ['asset.count', [count]],
  ['asset.worth', [worth]],
  ['asset.profit', [profit]],
  ['asset.paid', [paid]],
  ['asset.enough', [enough]],
  ['assets.all', [everything]],
  ['assets.net', [net]],
  ['price.now', [priceNow]],
  ['price.then', [priceThen]],
  ['price.change', [priceChange]],
]);
