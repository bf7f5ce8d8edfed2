// Persian verbs in one form each, so that the lexicon needs no other: "خریده‌ایمش" says what "خریدم" says, and "می‌گذاریم" what
// "میذارم" says.

/**
 * What they said, and what they say; the spoken stem first, others behind "/". A star has no meaning for money: where the
 * lexicon has nothing for it, it only helps. Two of them stand for what one thinks, feels and says, where also "not" changes
 * nothing about money: "نمیفهمم". What stands before a verb stays there: "برمیگردونه".
 */
const table = `
  * کرد | کن
  * شد | ش/شو
  * بود | باش
  * داشت | دار
  * رفت | ر/رو
  * اومد/امد/ومد | ا/ای
    داد | د/ده
    گرفت | گیر
    زد | زن
    خورد | خور
  * گذاشت/ذاشت | ذار/گذار/زار
  * اورد | ار/اور
  * برد | بر
  * افتاد/وفتاد | فت/افت/وفت
  * رسید | رس
  * کشید | کش
  * گفت | گ/گو/گوی
  * دید | بین
 ** دونست/دانست | دون/دان
  * خواست | خوا/خواه
  * تونست/توانست | تون/توان
  * موند/ماند | مون/مان
  * گشت | گرد
 ** پرسید | پرس
 ** فهمید | فهم
  * خوند/خواند | خون/خوان
  * نمود | نما/نمای
  * گردید | گرد
  * فرمود | فرما/فرمای
    خرید | خر
    فروخت | فروش
    ریخت | ریز
    پرداخت | پرداز
    فرستاد | فرست
  * انداخت/نداخت | نداز/انداز
  * نوشت | نویس
    ساخت | ساز
    خوابید | خواب
    پوشید | پوش
    شست | شور/شوی
    دوخت | دوز
    بافت | باف
    پخت | پز
    باخت | باز
    بخشید | بخش
    دزدید | دزد
    پذیرفت | پذیر
    ارزید | ارز
    سلفید | سلف
  * نشست | شین/نشین
  * ایستاد/وایساد/وایستاد | ایست/وایس/وایست
  * گذشت | گذر
  * گذروند/گذراند | گذرون/گذران
  * چرخید | چرخ
  * چرخوند/چرخاند | چرخون/چرخان
  * رسوند/رساند | رسون/رسان
  * کشوند/کشاند | کشون/کشان
  * پروند/پراند | پرون/پران
  * پرید | پر
  * شکست | شکن
  * شکوند | شکون
  * سوزوند/سوزاند | سوزون/سوزان
  * سوخت | سوز
  * بست | بند
  * چید | چین
  * شمرد | شمر/شمار
  * سنجید | سنج
  * گشود | گشا
  * افزود | افزا/افزای
  * پیچید | پیچ
  * پیچوند | پیچون
  * چسبید | چسب
  * چسبوند | چسبون
  * گنجید | گنج
  * تراشید | تراش
  * ترکید | ترک
  * ترکوند | ترکون
  * خشکید | خشک
  * گندید | گند
  * لنگید | لنگ
  * چربید | چرب
  * جنبید | جنب
  * جوشید | جوش
  * پاشید | پاش
  * پوسید | پوس
  * خوروند | خورون
  * پوشوند | پوشون
  * نوشید | نوش
  * چشید | چش
  * مالید | مال
  * لغزید | لغز
  * کوبید | کوب
  * تکوند | تکون
  * یافت | یاب
  * بر+گشت | گرد
  * بر+گردوند/گرداند | گردون/گردان
  * بر+داشت | دار
  * بر+خورد | خور
  * در+اورد | ار/اور
  * بر+اومد/امد/ومد | ا/ای
  * در+اومد/امد/ومد | ا/ای
 ** ترسید | ترس
 ** ترسوند | ترسون
 ** خندید | خند
 ** خندوند | خندون
 ** شنید/شنفت | شنو/شنف
 ** شناخت | شناس
 ** فهموند | فهمون
 ** اندیشید | اندیش
 ** پسندید | پسند
 ** پنداشت | پندار
 ** نالید | نال
 ** رنجید | رنج
 ** جنگید | جنگ
 ** کوشید | کوش
 ** لرزید | لرز
 ** رقصید | رقص
 ** نازید | ناز
 ** ورزید | ورز
`;

/** What a form without a meaning of its own tells: a negation, a wish, a habit, or nothing more. */
type Mood = 'not' | 'may' | 'does' | 'told';

interface Form {
  /** As the lexicon has it. */
  readonly said: string;
  /** Only for verbs that merely help. */
  readonly mood: Mood | undefined;
  /** What they said, whoever it was and whenever: "خرید" for all forms of it. */
  readonly verb: string;
  readonly isNot: boolean;
  /** The same said of me: "میخرم" for "میخرین". */
  readonly ofMe: string;
  readonly tense: Tense;
  readonly who: Who;
}

/** "میدم", "بدم", "دادم". */
export type Tense = 'now' | 'wish' | 'then';
export type Who = 'me' | 'you' | 'he' | 'they';

export interface Deed {
  readonly verb: string;
  readonly isNot: boolean;
  readonly tense: Tense;
  readonly who: Who;
}

const forms = new Map<string, Form>();
/** "بنویس", "نذار": the lexicon has these as they are. */
const orders = new Map<string, Deed>();
const tenses = ['now', 'wish', 'then'] as const;
const whos = ['me', 'you', 'he', 'they'] as const;
/** These are other words, too: a debt, something soft, a look, a body, fuel. */
const otherWords = new Set(
  'بدهی بدهیم بدهید نرم نگه بدن نشان نشون بشون برون نبرد میان شی شن دهم دهی دهه گیره گیری برای براین براید براد برایی برام برایم برایند بران سوخت کوبیده بسته پرونده دهن بافت بافته ببافت'.split(
    ' ',
  ),
);

function add(form: Omit<Form, 'said' | 'ofMe'>, all: readonly string[], ofMe = all[0]!) {
  const said = all.find((one) => !otherWords.has(one));
  for (const one of all) if (!forms.has(one) && !otherWords.has(one)) forms.set(one, { ...form, said: said!, ofMe });
}

/** I and we, you, he, they: how each is compared comes first. */
const persons = [
  ['م', 'یم'],
  ['ی', 'ید', 'ین'],
  ['ه', 'د'],
  ['ن', 'ند'],
] as const;
const [you, he] = [1, 2];
/** "خریده‌ام" says "خریدم". */
const perfect = [
  ['ام', 'ایم'],
  ['ای', 'اید', 'این'],
  ['است', 'ست', 'س'],
  ['اند', 'ان', 'ن'],
] as const;
/** These stand without "ب": "خرج کنم", "شود", "دارد". */
const bare = new Set('کن ش شو باش دار ده گیر گرد نمای فرمای'.split(' '));
/** "خرید‌های" are purchases, and no "خریده‌ای". */
const things = new Set(['خرید', 'پرداخت']);

/** "میاد" and "میخواد" are said so; "شه" is said, and "شود" written. */
function endsOf(stem: string, who: number): readonly string[] {
  if (stem.endsWith('ا') && who === you) return ['ی', 'ین'];
  if (who !== he) return persons[who] ?? [];
  return stem.endsWith('ا') ? ['د'] : stem.length > 1 ? persons[he]! : ['ه'];
}

/** "نیومد", "بیفته". */
const behind = (start: string, stem: string) =>
  start && /^(?:[او]|فت)/.test(stem) ? `${start}ی${stem}` : start + stem;

/** How much of it only helps: by the stars before a verb. */
type Help = 'no' | 'yes' | 'wholly';

function conjugate(past: readonly string[], present: readonly string[], help: Help, before: string) {
  for (const no of ['', 'ن']) {
    const ofMe: string[] = [];
    const order = { verb: before + past[0]!, isNot: no !== '', tense: 'wish', who: 'you' } as const;
    const ordered = present.flatMap((stem) => [
      before + behind(no || 'ب', stem),
      ...(!no && (before || bare.has(stem)) ? [before + stem] : []),
    ]);
    for (const one of ordered) if (!orders.has(one)) orders.set(one, order);
    for (const [who, ends] of persons.entries()) {
      const now = (stems: readonly string[], begun: (stem: string) => string) =>
        stems.flatMap((stem) => endsOf(stem, who).map((end) => begun(stem) + end));
      const then = (begun: (stem: string) => string) =>
        past.flatMap((stem) => (who === he ? [''] : ends).map((end) => begun(stem) + end));
      const done = (all: readonly string[]) => past.flatMap((stem) => all.map((end) => `${behind(no, stem)}ه${end}`));
      const tell = (tense: number, own: Mood, all: readonly string[]) => {
        const whole = all.map((one) => before + one);
        ofMe[tense] ??= whole[0]!;
        const mood = help === 'no' ? undefined : help === 'wholly' ? 'told' : no ? 'not' : own;
        const deed = { verb: before + past[0]!, isNot: no !== '', tense: tenses[tense]!, who: whos[who]! };
        add({ mood, ...deed }, whole, ofMe[tense]);
      };
      const wish = who === 0 ? 'may' : 'told';
      tell(
        0,
        'does',
        now(present, (stem) => `${no}می${stem}`),
      );
      tell(
        1,
        wish,
        now(present, (stem) => behind(no || 'ب', stem)),
      );
      const short = present.filter((stem) => !no && (before || bare.has(stem)));
      if (short.length > 0)
        tell(
          1,
          wish,
          now(short, (stem) => stem),
        );
      const told = then((stem) => behind(no, stem));
      // "میدادیم" was paid, too.
      tell(2, 'told', [...told, ...then((stem) => `${no}می${stem}`)]);
      // What he has done stands for itself: "شده", "مونده".
      if (who === he) tell(2, 'told', [...done(['', ...perfect[he]!]), ...past.map((stem) => `${no}می${stem}ه`)]);
      else if (!things.has(past[0]!)) tell(2, 'told', [told[0]!, ...done(perfect[who] ?? [])]);
    }
  }
}

for (const line of table.trim().split('\n')) {
  const [stars = '', before = '', past = '', present = ''] =
    /^\s*(\**)\s*(?:(\S+)\+)?(\S+) \| (\S+)$/
      .exec(line)
      ?.slice(1)
      .map((part) => part ?? '') ?? [];
  conjugate(past.split('/'), present.split('/'), (['no', 'yes', 'wholly'] as const)[stars.length]!, before);
}

/** What was done it to: "خریدیمش". A "ساختمون" is a building, and nothing that was built for us. */
const objects = /(?:(?<=[مند])(?:شونو|مونو|شون|مون|شان|تون|شو)|ش)$/;

/** "نینداختم" is "نیانداختم". */
const shortened = /^نی(?=ن|ف)/;

/** Undefined for what is no verb. */
export function verbOf(word: string): Form | undefined {
  const rest = word.replace(objects, '');
  return (
    forms.get(word) ?? (rest.length > 2 ? (forms.get(rest) ?? forms.get(rest.replace(shortened, 'نیا'))) : undefined)
  );
}

/** "پرداخته" before "ایم": what we paid. */
export function doneBy(done: string, ending: string): string | undefined {
  const who = perfect.findIndex((ends) => (ends as readonly string[]).includes(ending));
  if (who < 0 || !done.endsWith('ه') || !forms.has(done)) return;
  return who === he ? done : forms.get(done.slice(0, -1) + persons[who]![0])?.said;
}

/** As people write them, too. */
for (const [typed, meant] of [
  ['بزار', 'بذار'],
  ['نزار', 'نذار'],
  ['وردار', 'بردار'],
  ['بینداز', 'بنداز'],
  ['بیانداز', 'بنداز'],
  ['بزا', 'بذار'],
  ['بیندازید', 'بنداز'],
  ['بیندازی', 'بنداز'],
  ['بیندازین', 'بنداز'],
  ['دهید', 'بده'],
  ['بدهید', 'بده'],
] as const)
  orders.set(typed, orders.get(meant)!);

/** Elsewhere "بدهیم" are my debts. */
orders.set('بدهیم', { verb: 'داد', isNot: false, tense: 'wish', who: 'me' });
// "برا هستی" orders nothing.
for (const word of ['برا', 'برای']) orders.delete(word);

/** Also an order: "بذارش", "ننویس". */
export function deedOf(word: string): Deed | undefined {
  const rest = word.replace(objects, '');
  return orders.get(word) ?? verbOf(word) ?? (rest.length > 1 ? orders.get(rest) : undefined);
}
