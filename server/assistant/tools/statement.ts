// "۲۵۰ هزار تومن ناهار خوردم": what was paid or came in, told in a sentence, with how much, what for, on which day and account.

import type { SentDraft } from '#core/model/assistant-cards.ts';
import { dayMs, startOfDay } from '#core/model/day-number.ts';
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import { formatJalaliDateLong, formatJalaliDateShort, jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import { defaultCategoryFor } from '#core/model/misc-category.ts';
import { isHomeCurrency } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { words } from '#core/model/words.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { meaningsOf } from '../lexicon/same-words.ts';
import type { Question } from '../question.ts';
import { isAccount } from '../reading.ts';
import { refundedIn } from '../refund.ts';
import { isUnpaid } from '../told.ts';
import type { Answer } from '../tool.ts';
import { isWithoutAmount } from '../untold.ts';
import { isGivenName, isRelative, isSomebody, isTitle } from '../words/people.ts';
import { spelled, wordsOf } from '../words/spelling.ts';
import { presentOf, withoutOwner, withoutShop } from './called.ts';
import { exactlyOwed, loan } from './debt-drafts.ts';
import { categoryFor, paidFor, plainAccount } from './filed-under.ts';
import { categoryName } from './movements/naming.ts';
import { isOfOthers, payerOf } from './payer.ts';
import { accountCalled, plainlyTold } from './plainly-told.ts';
import {
  type Distance,
  farthest,
  field,
  halfDay,
  inForeignMoney,
  momentOf,
  saidAmount,
  sure,
  usually,
} from './proposing.ts';
import { regularOf } from './regular.ts';
import { plain, titleOf, titleTold } from './title.ts';
import { isPersonal, ownedBy, readingsOf } from './title-runs.ts';
import { flowOf, isIntoOurs, personOf, whichWay } from './which-way.ts';

/** "گوشی خریدم ۴۰ تومن": whatever else is filed beside it, such a thing costs millions. */
const dear =
  /^(?:(?:یه|یک)\s+)?(?:گوشی|موبایل|لپ\s?‌?تاپ|تبلت|تلویزیون|یخچال|فریزر|لباسشویی|ظرفشویی|مبل|فرش|ماشین|موتور|دوربین|کامپیوتر|کولر|سرویس خواب|لاستیک|ایمپلنت|ارتودنسی|بیمارستان|اتاق عمل|جراحی|اجاره|کرایه (?:مغازه|خانه|خونه)|حقوق|رهن)(?!\s*(?:شارژ|قبض))/u;
/** "موبایل پارسا رو شارژ کردم" */
const small = /شارژ|قبض|بسته|قاب|گلس|بنزین|کارواش|پارکینگ|جریمه|پنچر|[آا]پارات|روغن|عوارض/u;
/** "گوشی داداشمو شارژ کردم" */
const charged = /(?<!\p{L})شارژ(?:ش)? (?:کرد|زد)(?:م|یم)(?!\p{L})/u;
const isDear = (title: string) => dear.test(title) && !small.test(title);
const dearRials = [30_000_000, 2_000_000_000];
/** "۱۲ تومن جنس خریدیم برا مغازه" */
const forShop = /(?<!\p{L})(?:جنس|بار)\s.*(?:مغازه|فروشگاه|دکان|دکون)/u;
const shopRials = [5_000_000, 1_000_000_000];
/** "چایی ۱۵": less than a whole shopping, and never ten millions. */
const atGrocers =
  (far: Distance): Distance =>
  (rials) =>
    rials < 100_000_000 ? Math.min(farthest, far(rials)) : Number.POSITIVE_INFINITY;
/** What people pay and get at a time, where a household has written down nothing like it, in rials. */
const anywhere = { hazine: [200_000, 20_000_000], daramad: [5_000_000, 1_000_000_000] };

const ownCard = /(?:کارت|حساب|جیب)\s*‌?(?:خودم|خودمون|خودمان|من(?=\s|$)|م(?=\s|$))|\bmy (?:own )?(?:card|account)\b/u;

/** "اومد به حسابم": the account that is called after who speaks. */
function ownOf({ basis, reading, speaker }: Question, flow: string): HesabBanki | undefined {
  if (flow !== 'daramad' || !speaker || !intoMine.test(reading.text)) return;
  const mine = accountsOf(basis).filter(({ name }) => name.split(/\s+/).includes(speaker));
  return mine.length === 1 ? mine[0] : undefined;
}
const intoMine = /(?<!\p{L})(?:به|تو|توی)\s(?:کارت|حساب)(?:م|\s(?:من|خودم))(?!\p{L})/u;

/** "از کیف پول دادم", "گذاشتم تو کیفم", "از جیبم رفت" */
const ofPurse =
  /(?:^|\s)(?:از|با|تو|توی)\s+(?:کیف\s?\u200c?پول|(?:کیف|جیب)(?:م|مون|مان|\s(?:خودم|خودمون|خودمان|من))(?!\p{L}))/u;
const accountsOf = ({ recordsOf }: Basis) =>
  recordsOf('hesab-banki', HesabBanki).filter(({ currencyId }) => !currencyId || isHomeCurrency(currencyId));

const verbs = [
  'bought',
  'paid',
  'spending',
  'got',
  'record',
  'came',
  'income',
  'sold',
  'benefit',
  'took',
  'gaveBack',
] as const;

/** "۲ میلیون دادم نرگس برا خرید خونه" */
const toSomebody =
  /(?<!\p{L})(?:داد(?:م|یم)\s(?:به\s)?(?<behind>\p{L}+)(?:\s.+)?|به\s(?<before>\p{L}+)\s(?:.+\s)?داد(?:م|یم))\s(?:برای|برا|واسه|بابت)\s/u;
function receiverIn(text: string): string {
  const { behind, before = '' } = toSomebody.exec(text)?.groups ?? {};
  const name = behind ?? before;
  return isGivenName(spelled(name)) ? name : '';
}

/** "هفته‌ی پیش", "چند روز پیش", "اوایل ماه": some day of these, which the person can change. */
function roughlyAt({ reading: { times, text }, basis: { now } }: Question): Date | undefined {
  const [time, ...others] = times;
  if (early.test(text) && others.length === 0)
    return new Date(Math.min(+jalaliMonthStart(yearMonthOf(now)) + 2 * dayMs, now));
  if (!time || others.length > 0) return;
  const { kind, from, to } = time.period;
  if (kind !== 'week' && (kind !== 'span' || +to - +from > week * dayMs)) return;
  if (+from > now) return;
  // The same day of that week; of this one today.
  const back = kind === 'span' ? fewDays : Math.ceil((now - +to) / dayMs / week) * week;
  return new Date(Math.min(+startOfDay(now, -back) + halfDay, now));
}
const early = /(?<!\p{L})اوایل (?:این )?(?:ماه|برج)(?!\p{L})/u;
const [week, fewDays] = [7, 3];

/** "مجله ناشر پول ترجمه نرگس را ریخت": who paid is no part of what it was for. */
const fromOffice =
  /^(?:مجله|روزنامه|ناشر|انتشارات|دفتر|شرکت|موسسه|مؤسسه|اداره|آموزشگاه|مدرسه|دانشگاه|کارخانه|کارخونه|سایت|بیمه)\s(?:\S+\s){0,3}?(?:پول|بابت)\s(?=\S)/u;

/** "پیتزای دیشب" was "پیتزا". */
const linkToTime = /(?<=\p{L}{2}[او])ی$/u;
const isBeforeTime = ({ text, words, times }: Question['reading'], link: string): boolean =>
  times.some(({ from }) => text.slice(0, words[from]!.from).trimEnd().endsWith(link));

/** What the sentence lacks is asked for. */
function missing(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { t, now } = basis;
  const ask = (text: string): Answer => {
    question.takeAll();
    return { text, isAsking: true };
  };
  if (reading.amounts.length > 1) {
    return ask(
      t(
        'یکی‌یکی بگو: هر خرج را در یک پیام.',
        'One at a time, please: each expense in a message of its own.',
        'واحدًا واحدًا: كل مصروف في رسالة.',
      ),
    );
  }
  const hasFigure = reading.amounts.length > 0 || reading.counts.some(({ unit }) => unit === '');
  if (!hasFigure && (plainlyTold(reading.text) || isWithoutAmount(reading, now)))
    return ask(t('چقدر شد؟ مبلغش را هم بگو.', 'How much was it? Say the amount, too.', 'كم كان؟ اذكر المبلغ أيضًا.'));
  const isPast = reading.times.every(({ period }) => +period.from <= now);
  if (hasFigure && isPast && !(momentOf(question) ?? roughlyAt(question)))
    return ask(
      t('چه روزی بود؟ روزش را هم بگو.', 'On which day was it? Say the day, too.', 'في أي يوم كان؟ اذكر اليوم أيضًا.'),
    );
}

const perUnit =
  /^(?:کدوم|کدام|هرکدوم|هرکدام|کیلویی|گرمی|متری|دونه.?ای|دانه.?ای|عددی|نفری|شبی|بسته.?ای|ساعتی|جلسه.?ای)$/u;

/** "2 tickets 300k each", "بطاقتين كل وحدة ٣٠٠ الف", "۲ بلیت ۳۰۰ تومن هر کدوم" */
const ofEach =
  /\beach\b(?!\s(?:day|week|month|year|time))|\bapiece\b|(?<!\p{L})(?:كل\s(?:واحدة?|وحد[ةه])|هر\s?(?:کد[وا]م|نفر))(?!\p{L})/iu;

/** "بطاقتين كل وحدة …", "قميصين" */
const pair = /\p{L}{2}ين\sكل\s/u;

/** "موز کیلویی ۹۰، دو کیلو خریدم": how many times its price; undefined where that is not said, 1 for the price of it all. */
function timesPrice(question: Question): number | undefined {
  const { words, amounts, counts } = question.reading;
  const figure = amounts[0] ?? counts.find(({ unit }) => unit === '');
  // "۳ تا پاکت ۲۰۰ تومنی"
  const isOfEach = figure && /^(?:تومنی|تومانی|هزاری|میلیونی)$/.test(words[figure.to - 1]!.word);
  const pieces = isOfEach ? counts.find(({ unit, to }) => unit === 'تا' && to === figure.from - 1) : undefined;
  if (pieces) return pieces.value;
  if (figure && ofEach.test(question.reading.text)) {
    const [number, ...others] = counts.filter((count) => count !== figure && count.value > 1);
    return others.length > 0 ? undefined : (number?.value ?? (pair.test(question.reading.text) ? 2 : undefined));
  }
  if (!figure || !perUnit.test(words[figure.from - 1]?.word ?? '')) return 1;
  // "چهار نفری ۱ و ۲۸۰" is what four of us paid, and "پرده ۳ متری" is so large.
  const ofSize = /^(?:نفری|متری|کیلویی|گرمی|ساعتی)$/.exec(words[figure.from - 1]!.word)?.[0];
  if (ofSize && counts.some(({ unit }) => unit === ofSize)) return 1;
  const [many, ...others] = counts.filter(({ unit }) => unit !== '');
  // "جلسه‌ای ۴۰۰، امروز دادم" pays for one.
  const isLesson = /^جلسه/.test(words[figure.from - 1]!.word) && question.has('perTime');
  return others.length > 0 ? undefined : (many?.value ?? (isLesson ? 1 : undefined));
}

const helped = /کمک(?:م|مون|مان)?\sکرد(?:ن|ند)?(?!\p{L}|م|یم)/u;

/** What was given back, and who helped out: "مامانم ۱۰ میلیون کمک کرد". */
function givenFor({ text, words }: Question['reading']): string | undefined {
  const back = refundedIn(text);
  const said = back?.words.map(({ word, from, to }) => plain(back.typed.slice(from, to), word));
  if (said) return `برگشت پول ${said.join(' ')}`;
  const who = helped.test(text) ? words.find(({ word }) => isRelative(word)) : undefined;
  return who && `کمک ${text.slice(who.from, who.to)}`;
}

/** "چک دادم به شهرداری ۹ میلیون برای ۱۵ بهمن" is paid then. */
const isOfCheque = ({ heard, times, text }: Question['reading']): boolean =>
  heard.some(({ marks }) => marks.includes('cheques')) &&
  times.some(({ period }) => period.ahead !== undefined) &&
  !plainlyTold(text);

/** "اجاره فردیس رو گرفتم" came in, and is not what is paid each month. */
const rentReceived = /(?<!\p{L})(?:اجاره|کرایه)(?!\p{L}).*(?:گرفت|دریافت کرد)(?:م|یم)(?!\p{L})/u;

const putBy =
  /(?<!\p{L})(?:کنار\s(?:گذاشت|رفت)|گذاشت\S*\sکنار|قایم کرد|نگه دار)|\b(?:put|set)\s.*\baside\b|(?:تومن|تومان|هزار|میلیون|[\d۰-۹])\sکنار\s*$/u;
/** "یه تومن گذاشتم کنار برای گیتار", where there is no such goal: nothing was spent. */
const notSpent = ({ t }: Basis): Answer => ({
  text: t(
    'این پول کنار گذاشته شده و خرج نیست، ولی هدفی به این نام نداری. اول هدفش را بساز، مثلاً «برای گیتار ۱۰ میلیون هدف بگذار».',
    'That money was put aside and not spent, but there is no goal of that name. Make one first, such as “set a goal of 10 million for a guitar”.',
    'هذا المال موضوع جانبًا وليس مصروفًا، لكن لا هدف بهذا الاسم. أنشئ الهدف أولًا، مثل «ضع هدفًا بـ ١٠ ملايين لغيتار».',
  ),
  links: [{ title: t('هدف‌ها', 'Goals', 'الأهداف'), route: '/app/hadaf' }],
  isAsking: true,
});

const notYetPaid = ({ t }: Basis): Answer => ({
  text: t(
    'پس هنوز خرجی نیست. وقتی دادی بگو تا ثبتش کنم، یا بگو چه روزی یادت بیندازم.',
    'Then nothing was spent yet. Tell me when you paid it, or say on which day to remind you.',
    'إذن لم يُصرف شيء بعد. أخبرني حين تدفعه، أو قل في أي يوم أذكّرك.',
  ),
});

export function statement(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, language } = basis;
  if (isOfCheque(reading)) return;
  // "قبض برق ۴۸۰ اومده، هنوز ندادم"
  if (isUnpaid(reading.text) && !plainlyTold(reading.text)) {
    question.takeAll();
    return notYetPaid(basis);
  }
  if (putBy.test(reading.text) && !plainlyTold(reading.text)) {
    question.takeAll();
    return notSpent(basis);
  }
  const isShort = isWithoutAmount(reading, basis.now);
  const regular = isShort && !rentReceived.test(reading.text) ? regularOf(question) : undefined;
  // "این ماه پول آب رو دادیم" may ask.
  if (isShort && !regular && reading.times.some(({ period }) => period.kind === 'month')) return;
  const asked = regular ? undefined : missing(question);
  if (asked) return asked;
  const day = early.test(reading.text) ? undefined : momentOf(question);
  const at = day ?? roughlyAt(question);
  if (!at) return;
  const owed = exactlyOwed(question);
  if (owed) return owed;
  const told = plainlyTold(reading.text);
  const person = !told && question.pieces.length === 1 && reading.unknown.length === 0 ? personOf(question) : undefined;
  if (person && question.chosen?.id === 'debt') return loan(question);
  const flow = regular ? 'hazine' : told ? (told.intent === 'record_income' ? 'daramad' : 'hazine') : flowOf(question);
  const accounts = question.pieces.filter((piece) => isAccount(reading, piece));
  const own = accounts.flatMap(({ named: all, parts }) => [...all, ...parts]).filter(({ kind }) => kind === 'account');
  const isOne = new Set(own.map(({ id }) => id)).size === 1;
  const place = told?.from ?? told?.to;
  const named = told
    ? accountCalled(question, place ?? '')
    : isOne
      ? own[0]
      : accounts.length > 0
        ? question.named('account')
        : undefined;
  // "با کارت خودم" is some card, and nobody knows which.
  const isUnnamed = !named && (told ? place !== undefined : ownCard.test(reading.text) || isOfOthers(reading.text));
  const isOfAccount = (index: number) => accounts.some(({ from, to }) => index >= from && index < to);
  const receiver = told ? '' : receiverIn(reading.text);
  const typed = told
    ? titleTold(question, told.thing)
    : (regular?.title ??
      titleOf(question, isOfAccount)
        .replace(receiver && ` به ${receiver}`, '')
        .replace(flow === 'daramad' ? fromOffice : '', '')
        .replace(linkToTime, (link) => (isBeforeTime(reading, link) ? '' : link)));
  const title = withoutOwner(flow === 'hazine' ? withoutShop(reading, typed) : presentOf(reading, typed));
  const said = wordsOf(title).map(({ word }) => word);
  const isOnlyPerson = said.every((word) => isGivenName(word) || isRelative(word) || isSomebody(word));
  // "به امیر ۲ تومن دادم" is no present for his birthday. What comes from the grocer's is filed there.
  const filed =
    isOnlyPerson && title && flow === 'hazine'
      ? undefined
      : categoryFor(question, flow, flow === 'hazine' ? typed : title);
  // "۳۰۰ سعید" has no verb, and "ناهار ۲۵۰" needs none.
  const isChosen = told !== undefined || question.chosen?.kind === 'flow';
  if (!isChosen && !question.has(...verbs) && said.length > 0 && isOnlyPerson && !isIntoOurs(reading))
    throw whichWay(basis);
  const isNamed = (word = '') => isTitle(word) || isSomebody(word) || isRelative(word) || isGivenName(word);
  // "به خانم احمدی ۵۰۰ دادم بابت نظافت"
  const isReasoned = reading.words.some(
    ({ word }, at) =>
      /^(?:بابت|برای|واسه)$/.test(word) && reading.words[at + 1] && !isNamed(reading.words[at + 1]!.word),
  );
  // "۳ میلیون رفت", "به خانم احمدی ۵۰۰ دادم"
  const isForNothing =
    title === '' ? !question.has('bought') : !isReasoned && (isTitle(said[0]!) || said.some(isSomebody));
  // "یارو لوله‌کش" says what for.
  const isKnown = everydayThings('hazine', said, readingsOf).length > 0;
  if (!told && flow === 'hazine' && isForNothing && !isKnown && (!filed || said.some(isSomebody))) {
    question.takeAll();
    return { text: t('بابت چه بود؟', 'What was it for?', 'مقابل ماذا كان؟'), isAsking: true };
  }
  const ofType = [...basis.categories.values()].filter((category) => category.type === flow);
  const categoryId = filed ?? defaultCategoryFor(ofType, flow)?.id;
  const paid = paidFor(basis, flow, categoryId);
  // "همسایه پول آب رو آورد ۱۸۰": as much as one pays for water.
  const isOfExpense =
    flow === 'daramad' &&
    isKnown &&
    everydayThings('daramad', said, readingsOf).length === 0 &&
    !question.has('sold') &&
    // What a tenant pays is no fare.
    !said.some((word) => /^(?:اجاره|کرایه|رهن|مستاجر)/.test(word));
  const usual = isOfExpense ? paidFor(basis, 'hazine', categoryFor(question, 'hazine', title)) : paid;
  const before = usual.map(({ rials }) => rials);
  const far = usually(
    isDear(title) && !charged.test(reading.text)
      ? dearRials
      : before.length > 0
        ? before
        : forShop.test(title)
          ? shopRials
          : anywhere[flow],
  );
  const isFood = everydayThings('hazine', said, readingsOf).some(({ row }) => row.names.includes('خوراک'));
  const distance = told && flow === 'hazine' && isFood ? atGrocers(far) : far;
  // "نصف اجاره رو دادم"
  const part = /(?<!\p{L})نصف\s/u.test(reading.text) ? 0.5 : 1;
  const price = regular ? regular.rials * part : saidAmount(question, distance);
  if (price === null) return inForeignMoney(basis);
  if (!price) return;
  const many = timesPrice(question);
  if (!many) {
    question.takeAll();
    return { text: t('روی هم چقدر شد؟', 'How much was it altogether?', 'كم كان المجموع؟'), isAsking: true };
  }
  const amount = price * many;
  for (const said of [...reading.pieces, ...reading.unknown, ...reading.counts]) question.take(said);
  const purses = ofPurse.test(reading.text) ? accountsOf(basis).filter(({ noe }) => noe === 'cash') : [];
  const purse = purses.length === 1 ? purses[0] : undefined;
  const payer = flow === 'hazine' ? payerOf(reading) : undefined;
  const account =
    named ?? purse ?? payer ?? ownOf(question, flow) ?? (isUnnamed ? undefined : plainAccount(basis, paid, amount));
  // "حقوقم" is the salary.
  const salary = ofType.find(({ name }) =>
    meaningsOf(wordsOf(title)[0]?.word ?? '').includes(wordsOf(name)[0]?.word ?? '-'),
  );
  const isSalary = salary && wordsOf(title).length === 1 && title.startsWith(salary.name);
  const description =
    (flow === 'daramad' ? givenFor(reading) : undefined) ??
    ((isSalary
      ? salary.name
      : receiver && title && !title.includes(receiver)
        ? isPersonal(said)
          ? `${ownedBy(title)} ${receiver}`
          : `${title} به ${receiver}`
        : title) ||
      (categoryId ? categoryName(basis, categoryId) : ''));
  const draft: SentDraft = {
    type: 'create_transaction',
    summary: money.ofRials(amount),
    payload: { amount, kind: flow, categoryId, accountId: account?.id, dateIso: at.toISOString(), description },
    fields: [
      ...field(t('بابت', 'For', 'مقابل'), description),
      ...field(t(...words.category), categoryId && categoryName(basis, categoryId)),
      ...field(t('حساب', 'Account', 'الحساب'), account?.name),
      ...field(t('روز', 'Day', 'اليوم'), formatJalaliDateLong(at, language)),
    ],
  };
  if (regular?.recorded) {
    const [sum, last] = [money.ofRials(regular.rials), formatJalaliDateShort(regular.recorded, basis.now, language)];
    return {
      text: t(
        `«${regular.title}» ${last} ثبت شده است، ${sum}. اگر یکی دیگر هم پرداخت شده، این را تأیید کن.`,
        `“${regular.title}” is recorded on ${last}, ${sum}. If another one was paid, confirm this.`,
        `«${regular.title}» مسجل في ${last}، ${sum}. إن دُفع آخر فأكّد هذا.`,
      ),
      action: draft,
    };
  }
  if (day) return sure(basis, draft);
  return {
    text: t(
      'این را آماده کردم. روزش را حدودی گذاشتم؛ اگر روز دیگری بود، بگو.',
      'I prepared this. The day is a guess: if it was another one, say so.',
      'جهّزت هذا. اليوم تقريبي؛ إن كان يومًا آخر فقل لي.',
    ),
    action: draft,
  };
}
