// What somebody wants to know of a thing that is recorded, such as its day, its price or for whom it was. Each kind of thing has
// a table of its facts with the words that ask for one. A word asks for one fact only: "چنده و کیه" are two.
import type { Mark } from '../../lexicon/read.ts';
import type { Reading } from '../../reading.ts';
import { formsOf } from '../../words/endings.ts';
import { spelled, spoken } from '../../words/spelling.ts';

/** Beside the marks of the lexicon: words that say something only of a thing. */
const rows = `
  missing  | کم کمه کم_هست کسری کسریش short missing ينقص
  wholly   | یکجا یه_جا یک_جا یجا تسویه تسویش تسویه‌ش at_once pay_off دفعة_واحدة
  perUnit  | گرمی متری دونه‌ای دونه_ای دانه‌ای عددی هر_گرم هر_متر هر_دونه هر_عدد هرگرم هرمتر یه_گرم یک_گرم یه_متر مترش گرمش هرکدوم per_gram per_metre per_meter per_square_metre per_square_meter apiece a_gram a_metre a_meter للغرام للمتر المتر الغرام
  bank     | بانک بانکش bank بنك البنك
  stepsLeft | چندتای_دیگه چند_تای_دیگه دیگه_چند_وقت دیگه_چند_ماه دیگه_چند_تا دیگه_چند_قسط چند_وقت_دیگه چند_قسط_دیگه چند_قسط_دیگر چند_تا_دیگه چندتا_دیگه چند_تا_قسط_دیگه چند_تا_قسط_دیگر چند_ماه_دیگه چند_ماه_دیگر how_many_more
  howMany  | چند_وقت چندتا چندتاش چنتا چن_تا چند_تا چند_قسط چن_قسط چند_ماه چند_ماهه چند_بار how_many_months how_many كم_قسط كم_قسطا كم_شهر كم_شهرا عدد
  number   | شماره شمارش شماره‌ش number رقم
  fate     | چی_شد چیشد چی_شده چیشده
  after    | بعد_از پس_از after
  gap      | روش روشون سرش
  settled  | نخوابیده خوابیده گذاشتم_بانک گذاشتیم_بانک خوابوندم خوابوندیم پاس وصول نقد پاسش وصولش نقدش cashed cleared صرف صرفنا_شيك صرفت_شيك
  monthDay | چه_روزی_از_ماه چه_روزهایی_از_ماه چه_روز_ماه چه_روزی_از_هر_ماه کدوم_روز_ماه کدام_روز_ماه چندم_هر_ماه چندم_ماه چندمه_هر_ماه چندمه_ماه چندم_برج چندم_هر_برج هر_ماه_چندم هر_ماه_چندمه
  area     | how_big how_large متراژ متراژش چند_متر چند_متره چندمتره مساحت مساحتش area square_metres square_meters مساحة
  age      | سال_ساخت سال_ساختش ساخت_چه_سال ساخت_چه_سالی ساخت_کی چند_ساله چند_سال_ساخته year_built built عمر
  contract | قرارداد قراردادش قرارداد_اجاره قرارداد_رهن اجاره_نامچه قراردادشون اجارنامه اجاره_نامه مستاجر مستاجرش مستاجرمون قولنامه contract lease tenant عقد عقد_إيجار عقد_الإيجار المستأجر
  planned  | سررسیدش سر_رسیدش موعد موعدش قرار قراره قرار_بود قرار_شد موعدش موعد supposed
  aside    | کنار کنارش آماده آمادش aside جانبا
  alert    | هشدار هشدارم هشدارش خبرم_میکنه خبرم_میکنی خبرم_میکنید خبر_میدی خبرم_کن خبر_میده اخطار alert alerts تنبيه
  group    | گروه گروهمون گروهی group مجموعة
  owing    | میخواد_ازم میخواد_ازمون ازم_میخواد ازمون_میخواد
  target   | اولش اصلش اصل_وام کلش کل_مبلغ کل_هدف مبلغ_هدف هدفش هدفمون target in_all
  amount   | چند_گرمه چند_گرمن گرم چند_گرم چند_گرمش چندگرم grams
  reason   | مال_کجا مال_کجاست مال_کجاس مال_چی مال_چیه بابت_چی بابت_چیه بابت_چه برای_چی برای_چیه واسه_چی واسه_چیه برا_چی برا_چیه بابتش what_for لماذا
  whose    | مال_کی مال_کیه مال_کی_بود برای_کی برای_کیه واسه_کی واسه_کیه برا_کی به_کی به_کی_دادم به_کی_دادیم به_چه_کسی به_اسم_کی به_نام_کی در_وجه_کی در_وجه_چه_کسی در_وجه طرف_کیه طرفش_کیه for_whom to_whom لمن
  soonest  | نزدیک نزدیکه نزدیکتره زودتر زودترین زودتره نزدیکتر نزدیکترین نزدیکتره نزدیکتریم نزدیک_تر نزدیک_ترین نزدیک_تره نزدیک_تریم soonest sooner earliest closest nearest أقرب أسرع
  latest   | عقبه عقب_مونده دیرتر دیرترین دیرتره عقبتر عقب_تر عقب_تره عقبتره دورتر دور_تر دورتره دور_تره slowest furthest أبطأ
  whenIs   | گذشته چقدر_وقت چقد_وقت
  when     | چه_سالی چه_سال چه_ماهی چه_تاریخی
  since    | از_کی از_چه_تاریخی از_چه_ماهی since_when
  ends     | کامل_میشه کامل_بشه کامل_شه سر_میاد سر_میرسه تا_چه_ماهی تا_چه_ماهیه تا_چه_سالی تا_چه_سالیه تا_چندمه راحت_میشم راحت_میشیم خلاص_میشم خلاص_میشیم خلاص_شیم از_شر اعتبار اعتبار_داره اعتبارش اعتبارشون valid expires
  compare  | تکون_خورد تکون_خورده نسبت_به جابجا_شده
  lacks    | کم_داره کم_دارم کم_داریم کم_دارد
  profit   | بهتر_بود بهتر_بوده سودش_بهتر سود_کردیم_روش سود_کردم_روش سود_روش سود_داده_روش چند_برابر چندبرابر چند_برابر_شده
  price    | قیمت_گذاشتم قیمت_گذاشتیم قیمتش_گذاشتیم
  most     | بزرگ_ترین بزرگتره بزرگ_تره گرون_ترین گران_ترین گرونتره گرون_تره گرون_تر گران_تر با_ارزش_ترین باارزشترین باارزش_ترین ارزشمندترین سنگین_ترین سنگین_تره سنگینتره سنگین_تر سنگین‌تره از_همه_بزرگتره از_همه_گرونتره
  least    | کم_ارزش_ترین ارزون_ترین ارزان_ترین ارزون_تره ارزونتره کوچک_ترین کوچیک_ترین کوچیکترین کوچیکتره کوچیک_تره
  lender   | از_کدوم_بانک مال_کدوم_بانک کدوم_بانک کدام_بانک چه_بانکی از_چه_بانکی which_bank what_bank أي_بنك
`;

interface Phrase {
  readonly mark: Mark;
  readonly words: readonly string[];
}
const phrases: readonly Phrase[] = rows
  .trim()
  .split('\n')
  .flatMap((line) => {
    const [mark = '', said = ''] = line.split('|').map((part) => part.trim());
    return said.split(/\s+/).map((text) => ({
      mark,
      words: text.replaceAll('\u200c', '').split('_').map(spelled).map(spoken),
    }));
  })
  .sort((a, b) => b.words.length - a.words.length);
const byFirst = Map.groupBy(phrases, ({ words }) => words[0]!);

/** Some words and all that they may ask for. */
export interface Saying {
  readonly marks: ReadonlySet<Mark>;
  readonly from: number;
  readonly to: number;
  /** As the reading holds it: whoever uses the saying has used this. */
  readonly said: readonly object[];
}

const isCompared = /تر(?:ین)?$/;

/** Of a word that names something only the name counts. */
export function sayingsOf({
  words,
  heard,
  unknown,
  pieces,
  times,
  amounts,
  corrected = [],
}: Reading): readonly Saying[] {
  const names = pieces.filter(({ named }) => named.length > 0);
  const isNamed = (at: number) =>
    [...names, ...times, ...amounts, ...corrected].some(({ from, to }) => at >= from && at < to);
  // "کمتر" is no form of "کم", which asks for what is missing.
  const formsAt = (at: number) => {
    const word = words[at]?.word ?? '';
    return isCompared.test(word) ? [word] : formsOf(word);
  };
  const own: Saying[] = [];
  for (let at = 0; at < words.length; at++) {
    if (isNamed(at)) continue;
    const found = formsAt(at)
      .flatMap((form) => byFirst.get(form) ?? [])
      .find((phrase) => phrase.words.every((word, index) => index === 0 || formsAt(at + index).includes(word)));
    if (!found) continue;
    const to = at + found.words.length;
    const covered = heard.filter((one) => one.from < to && one.to > at);
    // "مال کیه" asks for nobody's day.
    const isSame = (one: Reading['heard'][number]) => found.words.length === 1 || (one.from === at && one.to === to);
    const others = covered.filter(isSame).flatMap((one) => one.marks);
    own.push({
      marks: new Set([found.mark, ...others]),
      from: Math.min(at, ...covered.map(({ from }) => from)),
      to: Math.max(to, ...covered.map((one) => one.to)),
      said: [
        ...covered,
        ...unknown.filter((word) => words.slice(at, to).includes(word)),
        // "مال کدوم بانکه" is not about the interest of banks.
        ...pieces.filter((piece) => piece.from >= at && piece.to <= to),
      ],
    });
    at = to - 1;
  }
  const taken = new Set(own.flatMap(({ said }) => said));
  // "What was that cheque for?"
  const isForWhat = words[0]?.word === 'what' && words.at(-1)?.word === 'for';
  const others = heard
    .filter((one) => !taken.has(one))
    .map((one) => ({
      marks: new Set<Mark>(isForWhat && one.from === 0 ? ['reason'] : one.marks),
      from: one.from,
      to: one.to,
      said: [one],
    }));
  return [...own, ...others].sort((a, b) => a.from - b.from);
}

/** "sum bought ?last !may": both have to be said, the last may be, and not that it may be done. "a/b" is one of them. */
interface Need {
  readonly any: readonly Mark[];
  readonly sign: '' | '?' | '!';
}
const needs = new Map<string, readonly Need[]>();

function needsOf(text: string): readonly Need[] {
  const held = needs.get(text);
  if (held) return held;
  const read = text.split(/\s+/).map((need): Need => {
    const [, sign = '', any = ''] = /^([?!]?)(.+)$/.exec(need)!;
    return { any: any.split('/'), sign: sign as Need['sign'] };
  });
  needs.set(text, read);
  return read;
}

/** The sayings that ask for it; undefined when something is missing. */
export function askedBy(text: string, sayings: readonly Saying[]): readonly Saying[] | undefined {
  const used = new Set<Saying>();
  for (const { any, sign } of needsOf(text)) {
    const found = sayings.filter(({ marks }) => any.some((mark) => marks.has(mark)));
    if (sign === '!' ? found.length > 0 : sign === '' && found.length === 0) return;
    if (sign !== '!') for (const saying of found) used.add(saying);
  }
  return [...used];
}
