import { isRelative } from '../words/people.ts';
import { type Marks, type Meant, saidBy, type Way, waysIn } from './ways.ts';

/** Some forms are said in one of several ways, which only the whole sentence tells apart. */
const ways = waysIn(`
  spent.sum | {when?} چقدر (بدون {without}) (برای {what}) (از {account}) خرج کردیم؟ | {who} {when?} چقدر (بدون {without}) (برای {what}) (از {account}) خرج کرد؟
  spent.rate | {when?} {per:ماهی} چقدر (بدون {without}) (برای {what}) (از {account}) خرج می‌کنیم؟ | {who} {when?} {per:ماهی} چقدر (بدون {without}) (برای {what}) خرج می‌کند؟
  spent.count | {when:امسال} چند بار {what} (از {account}) خریدیم؟ | {who} {when:امسال} چند بار {what} خرید؟ | {when?} {per} چند بار {what} می‌خریم؟
  spent.count.all | {when?} چند بار (از {account}) خرید کردیم؟ | {who} {when?} چند بار خرید کرد؟
  spent.list | لیست خرج‌های {what?} {who?} (بدون {without}) (از {account}) {when?}
  spent.list.above | لیست خرج‌های بالای {amount} {what?} {who?} (بدون {without}) (از {account}) {when?}
  spent.list.below | لیست خرج‌های زیر {amount} {what?} {who?} (بدون {without}) (از {account}) {when?}
  spent.top | (بدون {without}) {when?} بیشتر خرج {who?} کجا رفت؟ | (بدون {without}) {when?} بیشتر خرج از {account} کجا رفت؟ | بزرگ‌ترین خرج‌های {what} {who?} (بدون {without}) {when?} چه بود؟
  spent.largest | بزرگ‌ترین خرج {what?} {who?} (بدون {without}) (از {account}) {when?} چه بود؟ | {count} خرج بزرگ {what?} {who?} (بدون {without}) {when?} چه بود؟
  spent.largest.bought | گران‌ترین خرید {what?} {who?} (بدون {without}) (از {account}) {when:امسال} چه بود؟ | {count} خرج بزرگ {what?} {who?} (بدون {without}) {when?} چه بود؟
  spent.compare | روی هم {when} (بدون {without}) (برای {what}) بیشتر خرج کردیم یا {when2}؟ | {who} {when} (برای {what}) بیشتر خرج کرد یا {when2}؟
  spent.compare.before | {when?} خرج {what?} {who?} زیاد شد؟
  spent.versus | {when?} برای {what} بیشتر خرج کردیم یا {what2}؟ | {when?} {who} بیشتر خرج کرد یا {who2:من}؟ | {who} {when?} چقدر برای {what} خرج کرد؟
  spent.months | ماه به ماه خرج {what?} {who?} (بدون {without}) (از {account}) {when?}
  spent.months.most | کدام ماه {when:امسال} بیشتر از همه (برای {what}) خرج کردیم؟
  spent.months.least | کدام ماه {when:امسال} کمتر از همه (برای {what}) خرج کردیم؟
  spent.share | خرج {what} چند درصد کل خرج {when:ماه پیش} است؟
  spent.share.income | {when?} چند درصد درآمد خرج {what} شد؟
  spent.share.wages | {when?} چند درصد حقوق {who?} خرج {what} شد؟
  spent.why | چرا خرج {what?} {who?} {when?} زیاد شد؟
  spent.find | خرج {amount} (از {account}) {when:از ماه پیش} برای چه بود؟
  spent.find.day | لیست خرج‌های {what?} {who?} (از {account}) {when?}
  spent.find.came | درآمد {amount} {when?} برای چه بود؟
  spent.twice | {what?} {who?} {amount?} {when?} دو بار ثبت شده؟
  spent.twice.once | {what?} {who?} {amount?} {when?} ثبت شده؟
  spent.unfiled | {when?} چند خرج بدون دسته داریم؟
  spent.rise | خرج کدام دسته {when?} (نسبت به {when2}) بیشتر از همه زیاد شده؟
`);

const isOfLess = /کمتر|ارز[وا]ن|سبک|پایین/u;
const cameIn = /[اآ]ومد|واریز|نشست|ریخت/u;
const wentOut = /کم شد|کسر|رفت|برداشت|خرج|خرید/u;

const finer: Readonly<Record<string, (text: string, marks: Marks) => string | undefined>> = {
  'spent.count': (_, { what }) => (what ? undefined : 'all'),
  'spent.list': (text, { amount }) => amount && (/زیر|کمتر|پایین/u.test(text) ? 'below' : 'above'),
  'spent.largest': (text) => (/خرید|چیز/u.test(text) ? 'bought' : undefined),
  'spent.compare': (_, { when2 }) => (when2 ? undefined : 'before'),
  'spent.months': (text) =>
    /(?<!\p{L})(?:کدوم|کدام|چه) (?:ماه|برج)/u.test(text) ? (isOfLess.test(text) ? 'least' : 'most') : undefined,
  'spent.share': (text) => (/حقوق/u.test(text) ? 'wages' : /در[اآ]?مد|دخل|دستمزد/u.test(text) ? 'income' : undefined),
  'spent.find': (text, { amount }) =>
    amount ? (cameIn.test(text) && !wentOut.test(text) ? 'came' : undefined) : 'day',
  'spent.twice': (text) => (/دو|تکرار|چند بار/u.test(text) ? undefined : 'once'),
};

const behind = (text: string, mark: string): string => text.slice(0, Math.max(text.indexOf(mark), 0));

/** "بدون اجاره", "غیر از فرش", "بعد از اجاره", "اجاره رو ولش کن" */
const omitting = /(?:بدون|غیر(?:\s?از)?|جز|منهای|سوای|بعد(?:\s?از)?)\s*$/u;
const omitted = /^\s*(?:رو|را)?\s*(?:ول|حساب نکن|بی‌?خیال|نگو|نه(?!\p{L}))/u;
const isOmitted = (text: string, mark: string | undefined): boolean =>
  mark !== undefined &&
  text.includes(mark) &&
  (omitting.test(behind(text, mark)) || omitted.test(text.slice(text.indexOf(mark) + mark.length)));

const rates: readonly (readonly [RegExp, string])[] = [
  [/هفته/u, 'هفته‌ای'],
  [/روز/u, 'روزی'],
  [/سال/u, 'سالی'],
  [/بار|دفعه|نوبت/u, 'هر بار'],
];
const rateOf = (per: string): string => rates.find(([said]) => said.test(per))?.[1] ?? 'ماهی';

/** Now, in the measure of the time that it is held against, and the time before it. */
const spans: readonly (readonly [RegExp, present: string, past: string])[] = [
  [/سال|۱۴\d\d|۱۴[۰-۹]{2}/u, 'امسال', 'پارسال'],
  [/هفته/u, 'این هفته', 'هفته پیش'],
  [/بهار|تابست|پاییز|زمست|فصل/u, 'این فصل', 'فصل پیش'],
  [/ماه/u, 'این ماه', 'ماه پیش'],
  [/روز/u, 'امروز', 'دیروز'],
];
const presentBeside = (past: string): string => spans.find(([said]) => said.test(past))?.[1] ?? 'این ماه';

/** "از ماه پیش بیشتر شده؟" speaks of now. */
const against = /(?:^|\s)(?:از|نسبت به|با|به)\s*$/u;

function heldAgainst({ form, text, marks: { when, when2 } }: Meant): Pick<Marks, 'when' | 'when2'> {
  const past = when && !when2 && against.test(behind(text, when)) ? when : when2;
  if (form === 'spent.rise')
    return { ...(when !== past && when && { when }), when2: past ?? (when ? undefined : 'پارسال') };
  if (past) return { when: !when || when === past ? presentBeside(past) : when, when2: past };
  const running = spans.find(([, present]) => present === when);
  return { ...(when && { when }), ...(running && { when2: running[2] }) };
}

/** "مامان" is how one speaks to her, "برای مامان" what was spent on her. */
const isOfFamily = (who: string): boolean => isRelative(who.replace(/\s.*$/u, ''));

/** What was left out, what belongs together, and how often, as it is put plainly. */
function plainMarks(meant: Meant): Marks {
  const { form, text, marks } = meant;
  const { what, what2, when: _, when2: __, per, who, ...others } = marks;
  const isApart = form === 'spent.versus';
  const [isOut, isOut2] = [isOmitted(text, what), isOmitted(text, what2)];
  // "چند درصد حقوقمون خرج پارسا میشه" is not about his wage.
  const isFor = who && (form === 'spent.share' ? !/حقوق\S*\s*$/u.test(behind(text, who)) : !isApart && isOfFamily(who));
  const person = isFor && !what ? who : undefined;
  const kept = isOut ? [] : isOut2 || isApart ? [what ?? person] : [what ?? person, what2];
  const left = isOut ? [what, what2] : isOut2 ? [what2] : [];
  const [things, without] = [kept, left].map((names) => names.filter(Boolean).join(' و '));
  const isHeld = form === 'spent.compare' || form === 'spent.rise';
  const { when, when2 } = isHeld ? heldAgainst(meant) : marks;
  const mine =
    form === 'spent.share' && !who && /حقوق(?:م(?!\p{L}*ون)|\s(?:من|خودم)(?!\p{L}))/u.test(text) ? 'من' : undefined;
  const whose = isFor ? mine : (who ?? mine);
  return {
    ...others,
    ...(when && { when }),
    ...(when2 && { when2 }),
    ...(whose && { who: whose }),
    ...(things && { what: things }),
    ...(isApart && !isOut2 && what2 && { what2 }),
    ...(without && { without }),
    ...(per && { per: rateOf(per) }),
  };
}

function said(meant: Meant): string | undefined {
  const marks = plainMarks(meant);
  const part = finer[meant.form]?.(meant.text, marks);
  return saidBy(ways.get(part ? `${meant.form}.${part}` : meant.form) ?? [], { ...meant, marks });
}

export const spending: ReadonlyMap<string, readonly Way[]> = new Map(
  [...ways.keys()].map((form) => [form, [said]] as const),
);
