/*
 * Puts what has happened, from money spent or earned to loans, cheques and instalments, into a
 * Persian sentence made of the sum, the deed, the names and the day. The map at the end leads from
 * a form to its ways, and a way gives undefined where it cannot say the thing. Some ways hand a
 * text on when its words tell another story than its form: expenses, incomes, transfers and loans
 * can all end in wentOut or cameIn. Those two hand nothing back, so a text cannot go round in
 * circles.
 */
import { isUnpaid } from '../told.ts';
import { ownedBy } from '../tools/title-runs.ts';
import { isWorker } from '../words/people.ts';
import { spelled, wordsOf } from '../words/spelling.ts';
import { verbOf } from '../words/verbs.ts';
import { amountSaid, placesOf, pricedIn } from './priced.ts';
import type { Meant, Way } from './ways.ts';
import { accountOf, accountSaid, dayOf, isCash, isTheirs, ofTime, payerIn, withWhom } from './who-and-when.ts';

// In guillemets stands a name, whatever else its words may mean (tools/plainly-told.ts).

const said = (...parts: readonly (string | undefined | false)[]) => parts.filter(Boolean).join(' ');
/**
 * Guillemets inside the name are dropped, so that the outer pair alone marks where it begins and
 * ends. Without a name the link goes too, since said leaves out whatever is falsy.
 */
const called = (link: 'از' | 'به' | '', name: string | undefined) =>
  name && said(link, `«${name.replace(/[«»]/g, '')}»`);
/** "ثبت خرج «کفش»" lacks the amount, which is asked for then. */
const sumOf = ({ marks: { amount } }: Meant) => (amount ? amountSaid(amount) : 'ثبت');

/** "از تدریس آموزشگاه ۴ میلیون گرفته" */
const earned =
  /(?:^|\s)(?:از|بابت)\s((?:تدریس|ترجمه|ویرایش|ویراستاری|طراحی|تایپ|نویسندگی|مشاوره|داوری)\S*(?:\s(?!(?:یه|یک|دو|سه|چهار|پنج|شش|هفت|هشت|نه|ده|را|رو|به|و)\s)\p{L}+)?)\s.*(?<!\p{L})(?:گرفت(?:م|یم|ه)?|اومد|آمد|رسید|ریخت(?:ن|ند)?)(?!\p{L})/u;
/** "عیدی دادم به بچه‌ها" */
const givenAway = /(?<!\p{L})(?:عیدی|هدیه|کادو|انعام|صدقه)\s(?:\S+\s){0,3}داد(?:م|یم)(?!\p{L})/u;

const charged = /(?<!\p{L})شارژ(?:ش(?:و|ون)?)?\s(?:کرد|زد)/u;
/**
 * Matches a position and no letters, so replacing it puts "شارژ" in front and keeps the word:
 * "گوشی" becomes "شارژ گوشی".
 */
const chargeable = /^(?=(?:گوشی|موبایل|سیم[\s\u200c]?کارت|کارت|مودم))/u;
/** "گوشیم خالی شد، ۵۰ تومن شارژش کردم" buys no phone. */
const withCharge = ({ text }: Meant, thing: string): string =>
  charged.test(text) ? thing.replace(chargeable, 'شارژ ') : thing;

/**
 * Tries three tellings in turn: things with their prices, then a count at a price for each, then
 * things without any sum.
 */
const wentOut: Way = (meant) => {
  const { what, what2, count, each } = meant.marks;
  // What is still unpaid has not gone out, so nothing is said of it.
  if (isUnpaid(meant.text)) return;
  const payer = payerIn(meant);
  const account = accountSaid(accountOf(meant), payer);
  const rest = said(called('از', account), dayOf(meant));
  // Person and time are worked into the name only when there is a single thing and no payer. The
  // account is taken out of the name because the end of the sentence already tells it.
  const priced = pricedIn(meant).map(({ thing, amount }, _, all) => ({
    amount,
    thing: withCharge(
      meant,
      (payer || all.length > 1 ? thing : withWhom(meant, ofTime(meant, thing))).replace(` ${account}`, ''),
    ),
  }));
  // One thing without a name gives up the whole list, so that no part of it is written down alone.
  if (priced.some(({ thing }) => !thing)) return;
  if (priced.length > 0)
    return priced.map(({ thing, amount }) => said(amount, 'خرج', called('', thing), rest)).join('، ');
  // Reached when no thing has a price of its own. A price for each is said together with the
  // count, and the total is not worked out here.
  const things = [what, what2].filter(Boolean).join(' و ');
  if (each && things) return said(count, 'دونه‌ای', amountSaid(each), 'خرج', called('', things), rest);
  // What is paid each month is known.
  return things ? said(dayOf(meant), things, 'را دادم') : undefined;
};

const isBack = /(?<!\p{L})(?:پس (?:داد|گرفت|فرستاد)|پسش داد|برگشت|برگردون|برگردان|مرجوع|کنسل)/u;

/** "آموزشگاه حق‌التدریس آذر رو داد" */
const client =
  /^(?:آموزشگاه|موسسه|مؤسسه|شرکت|ناشر|انتشارات|اداره|کارفرما|مشتری)\s(?=(?:حق|مزد|دستمزد|پول|پاداش)[\s\u200c])/u;
const present = /(?<!\p{L})(?:هدیه|عیدی|کادو|جایزه|پاداش|هدية|عيدية|مكافأة)(?!\p{L})/u;

/** "خواهرم به هستی هدیه داد": from whom it came. */
const giverIn = (meant: Meant): string | undefined =>
  placesOf(meant, meant.marks.who).find(({ from }) => !/(?:^|\s)به\s*$/u.test(meant.text.slice(0, from)))?.said ??
  meant.marks.who;

/**
 * The counterpart of wentOut for money received. The name of each income comes from the thing, or
 * else from the giver.
 */
const cameIn: Way = (meant) => {
  const { account } = meant.marks;
  const what = meant.marks.what?.replace(client, '');
  const who = giverIn(meant);
  // The giver is handed on as the owner only when the account is one of theirs.
  const into = accountSaid(account, isTheirs(account) ? who : undefined);
  const rest = said(called('به', into), dayOf(meant));
  // From "از تدریس آموزشگاه ۴ میلیون گرفته" this takes "تدریس آموزشگاه", or an empty string where
  // no such work is told.
  const [, work = ''] = earned.exec(meant.text) ?? [];
  // A thing that is part of the work grows to the whole of it: "تدریس" becomes "تدریس آموزشگاه".
  // An empty thing falls back to the gift and its giver, and with no giver either there is no
  // name.
  const nameOf = (named: string) => {
    const thing = named && work.includes(named) ? work : named;
    const [gift = ''] = present.exec(meant.text) ?? [];
    // "أبوي" was put into Persian, and is called so again in the end.
    const isForeign = who !== undefined && !meant.text.includes(who);
    const given = isForeign ? said(spelled(gift), who) : who && `${ownedBy(gift || 'پول')} ${who}`;
    const own = thing ? ofTime(meant, withWhom(meant, thing.replace(client, ''))) : given;
    return own && isBack.test(meant.text) ? `برگشت پول ${own}` : own;
  };
  const priced = pricedIn(meant);
  // With no priced part, the income is still opened for its sum to be added, provided that
  // something was named.
  if (priced.length === 0) return what && said('ثبت درآمد', called('', nameOf(what)), rest);
  return priced
    .map(({ thing, amount }) => {
      const name = nameOf(thing);
      // "درآمد" needs a name or an account beside it. With neither, the money is merely said to
      // have arrived.
      return name || into ? said(amount, 'درآمد', called('', name), rest) : said(amount, 'واریز شد', rest);
    })
    .join('، ');
};

/** "جابولي معاشي" */
const wagePaid = /(?:جابول[يی]|نزلول[يی]|انطون[يی]|عطون[يی]|قبضت|استلمت)\s(?:ال)?(?:معاش|راتب)/u;

/** "کفش رو پس دادم، ۸۵۰ برگشت به کارت خونه" */
const refunded =
  /(?<!\p{L})پس (?:داد|فرستاد)(?:م|یم)(?!\p{L}).*(?<!\p{L})(?:برگشت|برگردوند(?:ن|ند)?|ریختن|ریختند)\s(?:به|تو|توی|رو)\s/u;

/**
 * Work paid for, a wage received or a refund can be marked as an expense, so these three forms are
 * tried before it is told as spending.
 */
const expense: Way = (meant) =>
  [earned, wagePaid, refunded].some((form) => form.test(meant.text)) ? cameIn(meant) : wentOut(meant);
/**
 * The other way round: a gift that we handed over is spending, even where the form says income.
 */
const income: Way = (meant) => (givenAway.test(meant.text) ? wentOut(meant) : cameIn(meant));

const inCash = /نقد|عابر|خودپرداز|اسکناس/u;
const takenOut = /(?<!\p{L})(?:برداشتم|برداشتیم|کشیدم بیرون)(?!\p{L})/u;
/**
 * Matches "داد" but not "دادم", as no letter may follow. So it finds what somebody else sent.
 */
const hasSent = /(?:^|\s)(?:ریخت|زد|فرستاد|داد|گذاشت|واریز کرد|منتقل کرد)(?!\p{L})/u;

/**
 * Needs a target, and fills in cash for the side that was left unsaid.
 */
const transfer: Way = (meant) => {
  const { text, marks } = meant;
  const { account, to } = marks;
  // "۲۰۰ رفت تو کارت مترو" is spent.
  if (to && /مترو/u.test(to)) return expense({ ...meant, marks: { ...marks, what: `شارژ ${to}` } });
  const isInCash = inCash.test(text);
  // Cash is taken for the source when the text speaks of it, no other source is found and the
  // target is not cash itself.
  const source = accountSaid(account, payerIn(meant, hasSent)) ?? (to && isInCash && !isCash(to) ? 'نقدی' : undefined);
  // Cash that is already the source cannot be the target as well. With a card as source, no target
  // marked and "نقد" in the text, the target becomes "نقدی".
  const isTaken = (isInCash || takenOut.test(text)) && source !== 'نقدی';
  const target = accountSaid(to) ?? (isTaken ? 'نقدی' : undefined);
  return target && said(sumOf(meant), 'انتقال', called('از', source), called('به', target), dayOf(meant));
};

/**
 * The "تا" is removed before it is added, so "۱۵ دی" and "تا ۱۵ دی" both give "تا ۱۵ دی".
 */
const until = ({ marks: { due } }: Meant) => due && `تا ${due.replace(/^تا\s/u, '')}`;

/** "دادم سرویس هستی، امیر بدهکاره" names two, of whom one owes it. */
const debtorIn = ({ text, marks: { who = '' } }: Meant): string | undefined =>
  who
    .split(' و ')
    .find((one, _, all) => all.length > 1 && new RegExp(`${one}\\s(?:بهم\\s|به من\\s)?بدهکار`, 'u').test(text));

/** "۲ تا النگو امانت گرفتم" */
const isOfThings = ({ text, marks: { amount } }: Meant): boolean =>
  amount !== undefined && new RegExp(`${amount}\\s?(?:تا|عدد|دونه|جفت|کیلو)(?!\\p{L})`, 'u').test(text);

/**
 * Any one of these signs keeps a loan a loan. Without them, and with no due date, borrowed money
 * is told as income; money lent to a worker becomes an expense even if a date is marked.
 */
const toReturn =
  /قرض|صندوق|(?<!\p{L})وام(?!\p{L})|بانک|[ةيكأإ]|دستی|نسیه|امانت|مساعده|بدهکار|مدیون|(?<!\p{L})پس(?:ش|شو)?(?!\p{L})|برمی|برگرد|(?<!\p{L})(?:می[\s\u200c]?(?:دم|دیم)|بدم|بدیم|بده)(?!\p{L})|کم آورد|همراه\S* نبود|جا(?:م|ی من)(?!\p{L})|جا\s?مون|(?<!\p{L})(?:بیار|نگرفت|بعدا|مجبور|لازم)|حساب کرد|حقوق\S* بیاد/u;
/** "از مامانم ۵۰۰ گرفتم" speaks of no return; Arabic letters leave it open. */
const isForGood = ({ text, marks }: Meant): boolean => !marks.due && !toReturn.test(text);

/** @param isOut we gave it */
const loan =
  (isOut: boolean) =>
  (meant: Meant): string | undefined => {
    const { who, what, amount, account } = meant.marks;
    // One who is said to owe goes before the marked person. For borrowed money with an amount, the
    // thing may stand in for the person.
    const whom = debtorIn(meant) ?? who ?? (amount && !isOut ? what : undefined);
    // "دریل رو دادم همسایه" is about no money.
    if (!whom || (!amount && what) || isOfThings(meant)) return;
    // The person found above replaces the marked one, so that cameIn names the same giver.
    if (!isOut && isForGood(meant)) return cameIn({ ...meant, marks: { ...meant.marks, who: whom } });
    // "به راننده ۳۰۰ دادم"
    if (isOut && isWorker(whom) && !toReturn.test(meant.text))
      return wentOut({ ...meant, marks: { ...meant.marks, what: what ?? whom } });
    // The direction swaps both links at once: given, it goes to the person from our account, and
    // taken, from the person to our account.
    const [person, place] = isOut ? (['به', 'از'] as const) : (['از', 'به'] as const);
    return said(sumOf(meant), 'قرض', called(person, whom), called(place, accountSaid(account)), until(meant));
  };

/** "وفيت نص دين فتحي": how much that is, only the debt tells. */
const partly = /(?<!\p{L})(?:نصف?|نیم|ربع|ثلث|ثلث[يی]ن?|(?:یک|دو|سه)\s(?:سوم|چهارم))(?!\p{L})/u;

/** "امیر به مینا ۲ میلیون داد": nobody gave that to us. */
const toAnother =
  /(?<!\p{L})به\s(?!(?:من|ما|خودم|خودمون|نام|عنوان|خاطر|جای|موقع)(?!\p{L})|حساب|کارت)\p{L}+(?:\s(?:.*\s)?(?:داد|فرستاد)(?!\p{L})|\s*[.!]?$)/u;

/**
 * Serves both directions of paying back, with the links swapped as for a loan.
 */
const repayment =
  (isOut: boolean) =>
  (meant: Meant): string | undefined => {
    const { who, what, account, amount } = meant.marks;
    const whom = who ?? what;
    // Three cases are left unsaid: nobody to name, a fraction of the debt without a sum, and money
    // that one person gave to another.
    if (!whom || (!amount && partly.test(meant.text)) || (!isOut && toAnother.test(meant.text))) return;
    const [person, place] = isOut ? (['به', 'از'] as const) : (['از', 'به'] as const);
    // Without a marked person the thing already stands as the person, and would otherwise be said
    // twice.
    const reason = who ? what : undefined;
    const ends = [called('', reason), called(person, whom), called(place, accountSaid(account))];
    return said(sumOf(meant), 'بازپرداخت', ...ends, dayOf(meant, true));
  };

/** "چک هشت تومنی کاظمی" is the one of "کاظمی". */
const chequeNamed = (...names: readonly (string | undefined)[]) =>
  names
    .filter(Boolean)
    .join(' ')
    .replace(/(?<!\p{L})(?:چک\S*|\S+ (?:تومن|میلیون)\S*)(?!\p{L})/gu, '')
    .replace(/\s+/g, ' ')
    .trim() || undefined;

const cheque =
  (isOut: boolean): Way =>
  (meant) => {
    const { who, what, account } = meant.marks;
    // Undefined when the mark holds no more than the word for a cheque and its sum. Then only a
    // marked person can save the sentence.
    const thing = chequeNamed(what);
    const whom = who ?? thing;
    const [person, place] = isOut ? (['به', 'از'] as const) : (['از', 'به'] as const);
    // The thing is named by itself only beside a person, since it is the person where none was
    // marked.
    const names = [called('', who ? thing : undefined), called(person, whom), called(place, accountSaid(account))];
    return whom && said(sumOf(meant), 'چک', ...names, until(meant));
  };

const bounced = /برگشت/u;
const deposited = /خوابوند|خواباند|واگذار/u;

const chequeEnded: Way = (meant) => {
  const { text, marks } = meant;
  const { what, who, account, due } = marks;
  // Bouncing is tested before depositing, so a text that tells of both is told as bounced. With
  // neither, the cheque counts as cashed.
  const deed = bounced.test(text) ? 'برگشت' : deposited.test(text) ? 'واگذاری' : 'وصول';
  // The name falls back to the due date and then to the bare word, so there is something to call
  // the cheque by.
  const name = chequeNamed(what, who) ?? due ?? 'چک';
  return said(sumOf(meant), deed, called('', name), called('به', accountSaid(account)), dayOf(meant));
};

const installment = (meant: Meant): string | undefined => {
  const { what = '', who, account } = meant.marks;
  // "قسط ماشین" leaves "ماشین". A bare "قسط" leaves an empty string, which is why the fallbacks
  // use || and not ??.
  const name = what.replace(/(?<!\p{L})قسط\S*\s?/gu, '').trim() || who || 'وام';
  // A person who already gives the instalment its name is not named again as the payer.
  const payer = who === name ? undefined : payerIn(meant);
  // "چهار و نیم قسط" would be so many of them.
  return said(
    sumOf(meant),
    'بابت قسط',
    called('', name),
    called('از', accountSaid(account, payer)),
    dayOf(meant, true),
  );
};

/**
 * Months for the years said in words, which is the number of instalments when one is paid each
 * month.
 */
const years: Readonly<Record<string, number>> = { یک: 12, یه: 12, دو: 24, سه: 36, چهار: 48, پنج: 60 };

/**
 * Tested on the text in front of a sum, hence the anchor at the end: what stands right before the
 * sum makes it the monthly one.
 */
const beforeEach = /(?:ماهی|قسطی|قسطش|هر قسط|تا(?: قسط)?)\s*$/u;

/** Which takes something for it. */
const isOfBank = /(?<!\p{L})(?:وام|بانک|تسهیلات)/u;

const newLoan: Way = (meant) => {
  const { what, account, amount, each, count = '', due } = meant.marks;
  // "سه ساله" gives 36. Other counts find no entry here, and just lose their unit below: "۱۲ ماهه"
  // leaves "۱۲".
  const months = years[/^(\p{L}+)\s?\u200c?ساله?$/u.exec(count)?.[1] ?? ''];
  const many = months ?? count.replace(/\s?(?:تا|ماهه|ماه|قسطه|قسط|قسطی)$/u, '');
  const name = what ?? account ?? 'وام';
  const sums = placesOf(meant, amount);
  // The amount may hold both the loan and its instalment. With "۲۰۰ میلیون" and "قسطش ۷ میلیون"
  // the second is the monthly sum and the first the whole.
  const monthly = each ?? sums.find(({ from }) => beforeEach.test(meant.text.slice(0, from)))?.said;
  // If no sum is found in the text, the mark as it stands is the whole. If the one sum found is
  // the monthly one, the whole stays unsaid.
  const whole = sums.find(({ said: sum }) => sum !== monthly)?.said ?? (sums.length === 0 ? amount : undefined);
  return said(
    monthly ? amountSaid(monthly) : 'ثبت',
    'وام',
    called('', isOfBank.test(meant.text) && !isOfBank.test(name) ? `وام ${name}` : name),
    many ? `${many} قسط` : undefined,
    whole && `به مبلغ ${amountSaid(whole)}`,
    due && `تا ${due}`,
  );
};

const namesDebt = /^(?:بده[یک]\S*|طلب\S*|قرض|قسط|وام)\s/u;
/** "بدهی فتحی" tells of no deed. */
const ifDone =
  (way: Exclude<Way, string>, asked: string): Way =>
  (meant) => {
    // A sum, a verb or a beginning other than a debt word makes it a deed. "بدهی فتحی" has none of
    // these, so the answer is the question "با «فتحی» چه حسابی داریم؟".
    const { who, what, amount, each } = meant.marks;
    const isTold =
      amount || each || !namesDebt.test(meant.text) || wordsOf(meant.text).some(({ word }) => verbOf(word));
    return isTold ? way(meant) : asked.replace('…', who ?? what ?? '');
  };
/**
 * The "…" is the place that ifDone fills, and has to be this very character to be found.
 */
const openWith = 'با «…» چه حسابی داریم؟';

/** What happened and is to be written down. */
/** "پول چی رو ندادیم" asks, though nothing was paid. */
const asks = /[؟?]|(?<!\p{L})(?:چی|چیا|کد[وا]م|چند|چقد|کی)(?!\p{L})/u;

/**
 * True means that it went out from us, and false that it came to us. For "t.nothing" a question is
 * left unanswered, and anything else is told that there is nothing to write down.
 */
export const told: ReadonlyMap<string, readonly Way[]> = new Map([
  ['t.expense', [expense]],
  ['t.income', [income]],
  ['t.transfer', [transfer]],
  ['t.lent', [ifDone(loan(true), openWith)]],
  ['t.borrowed', [ifDone(loan(false), openWith)]],
  ['t.paid_back', [ifDone(repayment(true), openWith)]],
  ['t.got_back', [ifDone(repayment(false), openWith)]],
  ['t.cheque_given', [cheque(true)]],
  ['t.cheque_got', [cheque(false)]],
  ['t.cheque_cashed', [chequeEnded]],
  ['t.instalment', [ifDone(installment, '«…» قسط بعدی کی است؟')]],
  ['t.new_loan', [newLoan]],
  ['t.nothing', [({ text }) => (asks.test(text) ? undefined : 'چیزی برای ثبت نیست')]],
]);
