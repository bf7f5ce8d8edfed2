import { counted, heldAs, heldIn, isGold, isTraded, tradedAs } from './holdings.ts';
import type { Meant, Way } from './ways.ts';

const joined = (...parts: readonly (string | false | undefined)[]) => parts.filter(Boolean).join(' ');
const both = (what: string, what2: string | undefined, nameOf = heldAs) =>
  what2 && nameOf(what2) !== what ? `${what} و ${nameOf(what2)}` : what;
const left = /بدون|منهای|غیر|جز |حساب نکن|without|excluding|except/iu;

function count({ marks: { what, what2, who }, text }: Meant) {
  if (!what) return;
  const name = both(heldAs(what).replace('مثقال ', ''), left.test(text) ? undefined : what2);
  // "سرویس طلای نرگس" is a goal.
  return who && isGold(name) ? worthOf(name, who) : joined('چقدر', name, who, 'داریم؟');
}

const worthOf = (name: string, who?: string) =>
  isGold(name)
    ? joined('ارزش', who ? name.replace(/^طلا$/u, 'طلای') : name, who, 'که داریم چقدر است؟')
    : `ارزش ${name} ما چقدر است؟`;

const selling = /فروش|فروخ|آب کن|ببرم|بدم|میخرن|می‌خرن|دست|بره|بنگاه|مشتری|بيع|بعت|بعنا|sell|sold/iu;

function worth({ marks: { what, what2, who, count: many } }: Meant) {
  if (!what) return;
  if (many) return `${counted(many, tradedAs(what))} را چند می‌خرند؟`;
  const name = heldAs(what);
  // "قسطش هم که مونده": what is still owed for it is known.
  const isOwed = /قسط|وام|ودیعه/u.test(what2 ?? '');
  return what2 ? `اگر ${isOwed ? name : both(name, what2)} را بفروشیم چقدر می‌شود؟` : worthOf(name, who);
}

function profit({ marks: { what, what2, when, amount }, text }: Meant) {
  if (!what) {
    const isLeast = /کمتر|أقل|اقل|least/iu.test(text);
    return isLeast || /کدوم|کدام|أي |which/iu.test(text)
      ? joined('کدام دارایی ما', when, isLeast ? 'کمتر' : 'بیشتر', 'سود کرده؟')
      : joined('دارایی‌هایمان', when, 'چقدر سود کرده؟');
  }
  const name = tradedAs(what);
  if (what2) return joined(when, name, 'بیشتر سود کرده یا', `${tradedAs(what2)}؟`);
  return amount && selling.test(text)
    ? `اگر ${name} را ${amount} بفروشیم چقدر سود می‌کنیم؟`
    : joined(name, 'ما', isTraded(name) && when, 'سود کرده یا ضرر؟');
}

const dated = /(?<!\p{L})(?:کی|کیه|چه سالی|چه ماهی|چه روزی|تاریخ|چند وقت|متى|يمته|تاريخ|when)(?!\p{L})/iu;

function paid({ marks: { what, when }, text }: Meant) {
  if (!what) return;
  const name = isGold(what) ? 'طلا' : tradedAs(what);
  if (/خرید و فروش/u.test(text)) return `خرید و فروش‌های ${name} را نشان بده`;
  return joined(name, 'را', isTraded(name) && when, dated.test(text) ? 'کی خریدیم؟' : 'چند خریدیم؟');
}

const owed = /بدهی|قرض|وام|قسط|چک/u;

/** What is sold, or the money of an account, and what it has to pay for. */
function enough({ marks, text }: Meant) {
  const { what, what2, who, who2, amount, account, count: many } = marks;
  const isForeign = /دلار/u.test(account ?? '');
  if (account && !isForeign) {
    const need = what2 ?? what;
    if (amount || !need) return amount && `پول ${account} به ${amount} می‌رسد؟`;
    if (owed.test(need)) return `پول ${account} برای تسویه ${need} کافی است؟`;
    const name = tradedAs(need);
    return isTraded(name)
      ? `پول ${account} برای خرید ${counted(many, name)} کافی است؟`
      : `پول ${account} به ${need} می‌رسد؟`;
  }
  // "با پولش میشه آپارتمان خرید" names what is bought, and what is sold was said before.
  if (what && !what2 && /(?<!\p{L})(?:باهاش|با پولش|با همین پول|بيها|with it)(?!\p{L})/iu.test(text)) return;
  const sold = isForeign ? account : what;
  if (!sold) return 'چه چیزهایی داریم که زود بفروشیم؟';
  const head = `اگر ${many ? counted(many, tradedAs(sold)) : heldAs(sold)} را بفروشیم`;
  if (amount) return `${head} به ${amount} می‌رسد؟`;
  const people = who && (who2 ? `${who} و ${who2}` : who);
  const need = what2 ?? people ?? (isForeign ? what : undefined) ?? text.match(owed)?.[0];
  return need ? `${head} پول ${need.replace(/^پول /u, '')} جور می‌شود؟` : `${head} چقدر می‌شود؟`;
}

const everyCoin = 'سکه امامی و نیم‌سکه و ربع‌سکه';

function everything({ marks: { what, what2 }, text }: Meant) {
  if (/درصد|سهم|نسبة|بالم|percent|share/iu.test(text) && what)
    return `سهم ${both(heldAs(what), what2).replace('سکه‌ها', everyCoin)} از کل دارایی چند درصد است؟`;
  if (/لیست|فهرست|ریز|تک تک|قائمة|list/iu.test(text)) return 'همه چیزهایی که داریم را با قیمت بگو';
  const without = left.test(text) ? (what2 ?? what)?.replace(/^ملک.*/u, 'املاک') : undefined;
  if (without) return `کل دارایی بدون ${without} چقدر است؟`;
  return /(?<!\p{L})(?:به دلار|ب دلار|بالدولار|in dollars)/iu.test(text)
    ? 'کل دارایی ما به دلار چقدر است؟'
    : 'روی هم چقدر دارایی داریم؟';
}

const net = ({ marks: { when, when2 } }: Meant) =>
  (when2 ?? when) ? `دارایی‌های ما ${when2 ?? when} چقدر بود، جلو رفتیم یا عقب؟` : 'دارایی منهای بدهی چقدر است؟';

const buying = /(?<!\p{L})(?:با|بذارم|دارم|بدم|بخرم|می‌?دن|أشتري|اشتري|buy|get)(?!\p{L})/iu;

function priceNow(meant: Meant) {
  const { marks, text } = meant;
  const { what2, amount, each, count: many } = marks;
  const name = heldIn(meant);
  if (!name) return 'قیمت‌ها امروز چطور است؟';
  if (/حباب|فقاعة|premium/iu.test(text)) return `حباب ${name} چقدر است؟`;
  if (what2 && /برابر|با چند|يساوي|يعادل|equal|how many/iu.test(text))
    return `یک ${name} با چند ${tradedAs(what2)} برابر است؟`;
  if (amount && buying.test(text)) return `با ${amount} چند ${/طلا/u.test(name) ? 'گرم ' : ''}${name} می‌شود خرید؟`;
  const level = each ?? amount;
  if (level)
    return /موند|مانده|باقي|left/iu.test(text) ? `${name} چقدر مانده تا ${level}؟` : `قیمت ${name} به ${level} رسیده؟`;
  if (many) return `${counted(many, name)} الان چند می‌شود؟`;
  return `قیمت ${both(name, what2, tradedAs)} امروز چند است؟`;
}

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
  const name = heldIn(meant);
  const { when } = meant.marks;
  if (!name || !when) return;
  // "وقتی جنگ شد": nobody wrote down when that was.
  const isTold = /[\d۰-۹]/u.test(when) || !/وقت|روزی که|زمانی که/u.test(when);
  return `قیمت ${name} ${isTold ? dayIn(when) : 'آن روز'} چند بود؟`;
}

/** "نسبت به هفته پیش" is seven days ago, and no day of a whole week. */
const sinceIn = (when: string): string =>
  dayIn(when)
    .replace(/^(?:از )?هفته[\s‌]?ی? ?(?:پیش|قبل|گذشته)$/u, 'از ۷ روز پیش')
    .replace(/^(?:از )?ماه (?:پیش|قبل|گذشته)$/u, 'از ۳۰ روز پیش')
    .replace(/^(?:از )?(?:پارسال|سال (?:پیش|قبل|گذشته)|یک ساله)$/u, 'یک سال گذشته');

function priceChange(meant: Meant) {
  const name = heldIn(meant);
  const { when, when2 } = meant.marks;
  const since = when2 ? sinceIn(`از ${when2}`) : when && sinceIn(when);
  return name && joined('قیمت', name, since, 'بالا رفته یا پایین آمده؟');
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
