// What a question on spending speaks of, as it is put plainly: the marks hold the words as they were typed.
import { isRelative } from '../words/people.ts';
import type { Marks, Meant } from './ways.ts';

/** What was marked in two places, piece by piece. */
function piecesOf(text: string, mark: string): readonly string[] {
  if (text.includes(mark)) return [mark];
  const words = mark.split(' ');
  const length = words.findLastIndex((_, at) => at > 0 && text.includes(words.slice(0, at).join(' ')));
  const [first, rest] = [words.slice(0, length), words.slice(length)].map((part) => part.join(' '));
  return length > 0 ? [first!, ...piecesOf(text, rest!)] : [mark];
}

/** "لاستیک و روغن و بنزین" are three things, "لباس … واسه بچه‌ها" is one. */
const inOne = (text: string, mark: string): string =>
  piecesOf(text, mark).reduce((said, piece) => {
    const between = text.slice(text.indexOf(said.split(' و ').at(-1)!), text.indexOf(piece));
    return `${said}${/\sو\s|[،,+]\s/u.test(between.slice(said.length)) || /(?:\sو|[،,+])\s*$/u.test(between) ? ' و ' : ' '}${piece}`;
  });

const ending =
  /(?<=(?:روز|شب|سال|ماه|هفته|شنبه|جمعه|اخیر|گذشته|پیش|قبل|فروردین|اردیبهشت|خرداد|تیر|مرداد|شهریور|مهر|[آا]بان|[آا]ذر|دی|بهمن|اسفند|بهار|تابست[او]ن|پاییز|زمست[او]ن))(?:و|یم|\sرو|\sرا)$/u;
const few = '(?:[\\d۰-۹]+|ی[هک]|دو|سه|چ[هـ]?ا?ر|چهار|پنج|شی?ش|هفت|هشت|نه|ده|یازده|دوازده)';
const times: readonly (readonly [RegExp, string])[] = [
  [/\s+ساعت\s.*$/u, ''],
  [ending, ''],
  [/^(?:صبح|ظهر|عصر)$/u, 'امروز'],
  [/^(?:سال )?(?=(?:۱۴|14)[\d۰-۹]{2}$)/u, 'سال '],
  // "شیش ماه" are the last ones.
  [new RegExp(`^(${few} (?:روز|هفته|ماه|سال))ه?$`, 'u'), '$1 گذشته'],
  [new RegExp(`^(${few} ماه)(?= (?:امسال|پارسال)$)`, 'u'), '$1 اول'],
  [/^شب جمعه$/u, 'پنجشنبه'],
  [/^(از )?عید$/u, '$1نوروز'],
  [/^(\S*شنبه|جمعه) شب$/u, '$1'],
];
const known = /^(?:این|همین|اون|آن|هر|ماه|سال|هفته|روز|از|تو|در|امروز|کل|اول|آخر)\s/u;
const plainTime = (time: string): string =>
  times.reduce(
    (said, [found, plain]) => (known.test(said) && found !== ending ? said : said.replace(found, plain)),
    time.trim(),
  );

/** "۱۲۸۰" are thousands. */
const plainAmount = (amount: string): string =>
  /^[\d۰-۹][.,٫٬]?[\d۰-۹]{3}$/u.test(amount) ? `${amount.replace(/[.,٫٬]/u, '')} هزار تومان` : amount;

const behind = (text: string, mark: string): string => text.slice(0, Math.max(text.indexOf(mark), 0));

/** "بدون اجاره", "غیر از فرش", "بعد از اجاره", "اجاره رو ولش کن" */
const omitting = /(?:بدون|(?<!\p{L})بی|غیر(?:\s?از)?|جز|منهای|سوای|بعد(?:\s?از)?)\s*$/u;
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

const planned = /(?<!\p{L})(?:می[\s\u200c]?خوا|قرار|بریم|برویم|برنامه)/u;
/** "میخوایم عید بریم شمال، پارسال چقدر شد" asks about last year. */
function timeAsked({ text, marks: { when } }: Meant): string | undefined {
  const last = when?.split(' و ').at(-1);
  return when && last && !text.includes(when) && planned.test(behind(text, last)) ? last : when;
}

/** "از" belongs to the time, where it was not marked with it. */
const sinceWhen = (meant: Meant): string | undefined => {
  const when = timeAsked(meant);
  return when && !when.startsWith('از ') && /(?:^|\s)از\s*$/u.test(behind(meant.text, when)) ? `از ${when}` : when;
};

function heldAgainst({ form, text, marks: { when, when2 } }: Meant): Pick<Marks, 'when' | 'when2'> {
  const past = when && !when2 && against.test(behind(text, when)) ? when : when2;
  if (form === 'spent.rise')
    return { ...(when !== past && when && { when }), when2: past ?? (when ? undefined : 'پارسال') };
  if (past) return { when: !when || when === past ? presentBeside(past) : when, when2: past };
  const running = spans.find(([, present]) => present === when);
  return { ...(when && { when }), ...(running && { when2: running[2] }) };
}

/** "مامان" is how one speaks to her, "برای مامان" what was spent on her. Who shares the household spends, too. */
const spouse = /^(?:شوهر|همسر|خانو?م|زن)م?$/u;
const isOfFamily = (who: string): boolean => !spouse.test(who) && isRelative(who.replace(/\s.*$/u, ''));

/** "چند درصد حقوقمون خرج پارسا میشه" is not about his wage. */
const isSpentOn = ({ form, text }: Meant, who: string): boolean =>
  form === 'spent.share' ? !/حقوق\S*\s*(?:من و\s*)?$/u.test(behind(text, who)) : isOfFamily(who);

/** Whom money was spent on is what it was spent for. */
function ofPeople(meant: Meant): Meant {
  const { who, who2, what, what2, ...others } = meant.marks;
  if (!who || !isSpentOn(meant, who)) return meant;
  return { ...meant, marks: { ...others, what: what ?? who, ...((what2 ?? who2) && { what2: what2 ?? who2 }) } };
}

const yalda = /^(?:این )?(پارسال|امسال)? ?(?:شب |روز )?(?:یلدا|چله)ی? ?(پارسال|امسال)?$/u;
/** What was bought for that night was bought before it. */
function ofYalda(meant: Meant): Meant {
  const { form, marks } = meant;
  const { when, when2, what: _, what2: __, ...others } = marks;
  const night = when && yalda.exec(when);
  if (!night) return meant;
  if (form === 'spent.find') return { ...meant, marks: { ...marks, when: '۳۰ آذر' } };
  const yearOf = ([, before, behind]: readonly (string | undefined)[]) => before ?? behind;
  const year2 = when2 && yearOf(yalda.exec(when2) ?? [undefined, when2]);
  const year = yearOf(night) ?? (when2 && 'امسال');
  return {
    ...meant,
    marks: { ...others, what: 'شب یلدا', ...(year && { when: year }), ...(year2 && { when2: year2 }) },
  };
}

/** "این ماشین چقدر خرج تعمیر داشته" is about its repairs. */
const repaired = /^(ماشین|خودرو|اتومبیل) (تعمیر|سرویس)$/u;

/** "بیرون چقدر خرج کردیم" is what was eaten there. */
const outside = /^(?:از )?بیرون(?:[\u200c ]?بر)?$/u;

const ofMine = /حقوق(?:م(?!\p{L}*ون)|\s(?:من|خودم)(?!\p{L}))/u;
const me = /(?<!\p{L})(?:من|خودم|منم)(?!\p{L})/u;

/** Whose money it was, and who is held against them. */
function whoIn({ form, text, marks: { who, who2, what } }: Meant): Pick<Marks, 'who' | 'who2'> {
  // "از حقوق من و امیر": of both.
  const isBoth = who !== undefined && /من و\s*$/u.test(behind(text, who));
  if (form === 'spent.share') return isBoth ? {} : who ? { who } : ofMine.test(text) ? { who: 'من' } : {};
  // Who of them bought a thing is written nowhere.
  const other = form === 'spent.versus' && !what ? (who2 ?? (me.test(text) ? 'من' : undefined)) : undefined;
  return who ? { who, ...(other && { who2: other }) } : {};
}

/** What was left out, what belongs together, and how often, as it is put plainly. */
export function spentMarks(said: Meant): Marks {
  const meant = ofPeople(ofYalda(said));
  const { form, text, marks } = meant;
  const { what2, per, amount, account } = marks;
  const loans = form === 'spent.share' ? /قسط|وام/u.exec(text)?.[0] : undefined;
  const what = marks.what && outside.test(marks.what) ? 'غذای بیرون' : (marks.what ?? loans);
  const isApart = form === 'spent.versus';
  const [isOut, isOut2] = [isOmitted(text, what), isOmitted(text, what2)];
  const isSame = what === what2;
  const kept = isOut || (isOut2 && isSame) ? [] : isOut2 || isApart || isSame ? [what] : [what, what2];
  const left = isOut ? (isSame ? [what] : [what, what2]) : isOut2 ? [what2] : [];
  const [things, without] = [kept, left].map((names) =>
    names.flatMap((name) => (name ? inOne(text, name).replace(repaired, '$2 $1') : [])).join(' و '),
  );
  const isHeld = form === 'spent.compare' || form === 'spent.rise';
  const { when, when2 } = isHeld ? heldAgainst(meant) : { ...marks, when: sinceWhen(meant) };
  const [from, to] = account ? piecesOf(text, account) : [];
  return {
    ...whoIn(meant),
    ...(marks.count && { count: marks.count }),
    ...(when && { when: plainTime(when) }),
    ...(when2 && { when2: plainTime(when2) }),
    ...(things && { what: things }),
    ...(isApart && !isOut2 && what2 && { what2 }),
    ...(without && { without }),
    ...(per && { per: rateOf(per) }),
    ...(amount && { amount: plainAmount(amount) }),
    ...(from && { account: from }),
    ...(isApart && to && { to }),
  };
}
