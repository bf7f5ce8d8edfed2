// Whether money went out or came in: "از مامانم گرفتم" or "نون گرفتم".
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import { words as names } from '#core/model/words.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Named, Piece } from '../household.ts';
import { isFiller } from '../lexicon/read.ts';
import { type Question, Unclear } from '../question.ts';
import { isAccount } from '../reading.ts';
import { isGivenName, isRelative, isTitle, isWorker } from '../words/people.ts';
import { verbOf } from '../words/verbs.ts';
import type { Flow } from './filed-under.ts';
import { readingsOf } from './title-runs.ts';
import { cameInByDeed } from './whose-deed.ts';

/** Who does that takes money: "قرض گرفتم", "نسیه خریدم"; whoever does anything else gives it. */
const taking = /^(?:گرفت|خرید)/;
const giving = /^(?:داد|زد|ریخت|فرستاد|پرداخت|کشید|نوشت|اورد|برگردوند|رسوند)/;

/** "قرض گرفتم" and "بهم پس داد" came in, "قرض دادم" and "ازم قرض گرفت" went out; undefined where no deed tells. */
export function cameIn({ reading }: Question): boolean | undefined {
  const { words, talk = [] } = reading;
  const saidAt = (at: number) => verbOf(words[at]?.word ?? '')?.said ?? words[at]?.word ?? '';
  const deeds = words.flatMap((_, at) => {
    // "حرف زدم"
    if (talk.some(({ from, to }) => at >= from && at < to)) return [];
    if (words[at]?.word === 'دریافت') return [true];
    // "پرداخت کردم", "واریز کرد", and "پرداخت شد", of which nobody knows who did it.
    const isNoun = /^(?:پرداخت|واریز|ریخته|داده)$/.test(saidAt(at));
    // "کارت به کارت کرد"
    const isByCard = words[at]?.word === 'کارت' && words[at - 1]?.word === 'به' && words[at - 2]?.word === 'کارت';
    const isParted = (isNoun || isByCard) && /^(?:کرد|نمود|شد|گردید|بود)/.test(saidAt(at + 1));
    const said = isParted ? saidAt(at + 1).replace(/^کرد|^نمود/, 'داد') : saidAt(at);
    const isBorrowing = said.startsWith('کرد') && words[at - 1]?.word === 'قرض';
    if (taking.test(said) || isBorrowing) return [said.endsWith('م')];
    // "داداشم" is a brother.
    return giving.test(said) && !isRelative(said) ? [!said.endsWith('م')] : [];
  });
  return deeds.at(-1) ?? cameInByDeed(reading);
}

const isOwnAccount = ({ kind }: Named) => kind === 'account';

const worked = /^(?:داشت|کرد|داد|نوشت|ساخت)(?:م|یم)$/;
/** Who pays for work. */
const client = /^(?:مشتری|کارفرما|صاحبکار|شاگرد|موکل|مستاجر)/;
const givenBack = /\b(?:paid|gave) (?!me\b|us\b).*\bback\b(?! (?:from|by))/i;
const givenAway = /(?:رو|را)\sداد(?:م|یم)\s.*(?:تومن|تومان|میلیون|هزار|[\d۰-۹])\s(?:داد|دادن|دادند|خرید)\s*[.!]?$/u;
const wage = /^(?:حقوق|دستمزد|مزد|پول)/;
const helper = /^(?:باغبون|باغبان|شاگرد|کارگر|کارمند|پرستار|منشی|نظافتچی|سرایدار|راننده)/;

export const whichWay = ({ t }: Basis) =>
  new Unclear({
    prompt: t('این پول را دادی یا گرفتی؟', 'Did you pay this, or did you get it?', 'هل دفعت هذا أم استلمته؟'),
    options: [
      { kind: 'flow', id: 'hazine', label: t('دادم', 'I paid it', 'دفعته') },
      { kind: 'flow', id: 'daramad', label: t('گرفتم', 'I got it', 'استلمته') },
    ],
  });

const theirs = /^(?:ریخت|ریختن|زد|زدن|فرستاد|فرستادن|گذاشت|گذاشتن|انداخت|انداختن)$/;

/** "ناشر حق‌الترجمه رو زد ۱۲ میلیون به ملت": others paid into an account of ours. */
export const isIntoOurs = (reading: Question['reading']): boolean =>
  reading.words.some(
    ({ word }, at) =>
      theirs.test(word) || (word === 'واریز' && /^کرد(?:ن|ند|ه)?$/.test(reading.words[at + 1]?.word ?? '')),
  ) && reading.pieces.some((piece) => isAccount(reading, piece) && isPlacedAt(reading, piece.from));
/** "به ملت", "تو حساب ملت", "ریختن صادرات" */
const isPlacedAt = ({ words }: Question['reading'], from: number): boolean =>
  [1, 2].some((back) => /^(?:به|تو|توی|رو|روی)$/.test(words[from - back]?.word ?? '')) ||
  theirs.test(words[from - 1]?.word ?? '');
const presentKept = /(?:هدیه|عیدی|کادو|جایزه).*\s(?:به|تو|توی)\sحساب\s.*(?:واریز کردم|ریختم|گذاشتم|خواباندم)/u;
const broughtIn =
  /(?:^|\s)از\s.*\s(?:ریختم|زدم|گذاشتم|خوابوندم|واریز کردم)\s(?:به|تو|توی)\s(?:کارت|حساب)(?:م|مون|مان)?\s*[.!]?$/u;

/** "حقوقم رو دادن" */
const wagePaid = /(?<!\p{L})حقوق(?:م|مو|مون|مونو)(?!\p{L})(?:.*\s)?(?:دادن|دادند|ریختن|ریختند)(?!\p{L})/u;

/** "از کلاس دو تومن درآوردم", and not "از جیبم" */
const earnedBy =
  /(?<!\p{L})از\s(?!جیب|کیف|بانک|حساب|کارت|پس[\s\u200c]?انداز).*(?<!\p{L})در[\s\u200c]?[آا]ورد(?:م|یم)?(?!\p{L})/u;

/** "حقوق بازنشستگی من آمد، پنج میلیونش را ریختم به حساب خرج خانه" */
const partOfPension =
  /(?:بازنشستگی|مستمری|یارانه)\S*\s(?:.*\s)?(?:(?:آمد|اومد|ریختند?|واریز شد)(?!\p{L}).*)?(?:میلیون|تومان|تومن|هزار)(?:\S*ش(?:و|\sرا|\sرو)?|\s(?:آن|اون)\s(?:را|رو))\s.*(?:ریخت|گذاشت|داد|واریز کرد)/u;

/** "از حقوق بازنشستگی‌ام دو میلیون به حساب صادرات واریز کردم" */
const broughtFromPension =
  /(?<!\p{L})از\s(?:(?:حقوق|پول)\s)?(?:بازنشستگی|مستمری|یارانه).*\s(?:به|تو|توی)\s(?:حساب|کارت)\s.*(?:ریختم|گذاشتم|زدم|واریز کردم)/u;

/** "شیر و ماست گرفتم ۲۴۰ کارت کشیدم", "کفش گرفتم با کارت خونه دادم": what stands before "گرفتم" was bought, whatever was done then. */
function isObjectOfGetting({ words, pieces, unknown }: Question['reading']): boolean {
  const isOfMoney = words.some(({ word }) => /^(?:پول|دستمزد|مزد)/.test(word));
  return (
    !isOfMoney &&
    words.some(({ word }, at) => {
      const before = words[at - 1];
      return (
        /^گرفت(?:م|یم)$/.test(word) &&
        before !== undefined &&
        (unknown.includes(before) || pieces.some(({ to, parts }) => to === at && !parts.some(isOwnAccount)))
      );
    })
  );
}

/** "کادوی تولد سه میلیون شد، از حساب ملت داد": whoever it was, the household paid. */
const isPaidFromOurs = (reading: Question['reading']): boolean =>
  reading.pieces.some((piece) => {
    const { words } = reading;
    const first = /^(?:کارت|حساب)$/.test(words[piece.from - 1]?.word ?? '') ? piece.from - 1 : piece.from;
    return (
      isAccount(reading, piece) &&
      /^(?:از|با)$/.test(words[first - 1]?.word ?? '') &&
      /^(?:داد|پرداخت|کشید)/.test(verbOf(words[piece.to]?.word ?? '')?.said ?? '')
    );
  });

const isOwner = ({ parts, named }: Piece) => [...named, ...parts].some(isOwnAccount);
/** Somebody outside the household. */
const isOther = ({ words, pieces }: Question['reading'], at: number): boolean =>
  at < words.length &&
  !/^(?:من|ما|خودم|خودمون|کارت|حساب|خاطر|عنوان|مناسبت|ازای|جای|علت|دلیل)/.test(words[at]!.word) &&
  !pieces.some((piece) => piece.from <= at && at < piece.to && isOwner(piece));
const isGivenByOwn = ({ words, pieces }: Question['reading']): boolean =>
  words[0]?.word === 'به' ||
  pieces.some(
    (piece) =>
      isOwner(piece) &&
      !/^(?:به|از|برای|واسه)$/.test(words[piece.from - 1]?.word ?? '') &&
      words.slice(piece.to).some(({ word }) => verbOf(word)?.said === 'داد'),
  );

/** "از مامانم گرفتم" came in, "نون گرفتم" went out; of who says both nobody knows. */
export function flowOf(question: Question): Flow {
  const { basis, reading, chosen, args } = question;
  if (chosen?.kind === 'flow') return chosen.id === 'daramad' ? 'daramad' : 'hazine';
  const { words, pieces, unknown } = reading;
  const isOf = (kind: Flow, said: readonly string[]) => everydayThings(kind, said, readingsOf).length > 0;
  // "از حقوقم دادم" names where it was paid from, and no wage.
  const things = pieces.filter((piece) => !isAccount(reading, piece));
  const isTold = (at: number) => unknown.includes(words[at]!) || things.some(({ from, to }) => at >= from && at < to);
  const said = words.flatMap(({ word }, at) => (isTold(at) ? [word] : []));
  const isBought = isOf('hazine', said) && !isOf('daramad', said);
  // "حقوق شاگرد"
  if (words.some(({ word }, at) => wage.test(word) && helper.test(words[at + 1]?.word ?? '')) && !question.has('came'))
    return 'hazine';
  // "باغبون حقوق آذرشو گرفت"
  if (helper.test(words[0]?.word ?? '') && words.some(({ word }) => wage.test(word)) && !question.has('came'))
    return 'hazine';
  // "نرگس ۴ تومن زد به کارت من"
  const isSentToUs = words.some(({ word }) => /^(?:داد|زد|ریخت|فرستاد|انداخت)$/.test(verbOf(word)?.said ?? ''));
  const ours = /(?:به|تو|توی)\s(?:کارت|حساب)(?:م|مون|مان|\s(?:من|ما|خودم|خودمون))(?=\s|$)/u;
  if (isSentToUs && ours.test(reading.text)) return 'daramad';
  // "مشتری پول ویرایش رو زد ۹ و ۲۰۰"
  if (isSentToUs && /^(?:مشتری|کارفرما|صاحبکار|ناشر|انتشارات)/.test(words[0]?.word ?? '')) return 'daramad';
  // "یه ترجمه تحویل دادم، ۲ و ۸۰۰ واریز کردن به ملت"
  if (isIntoOurs(reading)) return 'daramad';
  // "پسرم سه میلیون داد دستم"
  if (/(?:^|\s)(?:داد|گذاشت)\s(?:کف\s)?دست(?:م|مون)(?!\p{L})/u.test(reading.text)) return 'daramad';
  // "به عنوان هدیه‌ی تولد هستی به حساب پس‌انداز واریز کردم"
  if (presentKept.test(reading.text) && pieces.some((piece) => isAccount(reading, piece))) return 'daramad';
  // "از مغازه ۱۰ میلیون آوردم ریختم تو کارت"
  if ([broughtIn, earnedBy, wagePaid, partOfPension, broughtFromPension].some((form) => form.test(reading.text)))
    return 'daramad';
  // "شام بیرون ۱ و ۴۵۰ شد، امیر داد"
  const isToUs = words.some(({ word }) => /^(?:بهم|بهمون|برام|برامون|من|ما)$/.test(word));
  const isPaidByOwn = pieces.some(
    ({ from, to, parts }) =>
      parts.some(({ kind }) => kind === 'account') &&
      !/^(?:به|از|برای|واسه)$/.test(words[from - 1]?.word ?? '') &&
      words.slice(to, to + 6).some(({ word }) => /^(?:داد|کشید|زد|خرید|ریخت)$/.test(verbOf(word)?.said ?? '')),
  );
  if (isBought && isPaidByOwn && !isToUs) return 'hazine';
  // "امیر دیروز به فتحی سه میلیون نقد داد"
  const isToOthers = words.some(({ word }, at) => word === 'به' && isOther(reading, at + 1));
  if (isToOthers && isGivenByOwn(reading) && !isToUs) return 'hazine';
  if (isPaidFromOurs(reading) && !isToUs) return 'hazine';
  // "قبض گاز اومده ۳۲۰" is still to be paid, and nothing that came in.
  if (words.some(({ word }) => /^(?:قبض|قبوض)/.test(word))) return 'hazine';
  // "نرگس حقوق گرفت"
  if (words.some(({ word }, at) => /^(?:حقوق|پاداش|عیدی)/.test(word) && words[at + 1]?.word === 'گرفت'))
    return words.some(({ word }) => helper.test(word)) ? 'hazine' : 'daramad';
  // "نرگس بابت ویرایش کتاب ۴ میلیون گرفت"
  const isEarnedByOwn =
    pieces.some(({ parts, from }) => from === 0 && parts.some(({ kind }) => kind === 'account')) &&
    words.some(({ word }) => word === 'گرفت') &&
    isOf('daramad', said);
  if (isEarnedByOwn) return 'daramad';
  // "پول ویرایش کتاب رو گرفتم", "دستمزد کلاس خصوصی گرفتم"
  const isFetched = /(?:^|\s)(?:پول .*(?:رو|را) گرفت|(?:دستمزد|خسارت) (?:.* )?(?:گرفت|در[آا]ورد))(?:م|یم)/u.test(
    reading.text,
  );
  if (isFetched || words.some(({ word }) => word === 'دریافت')) return 'daramad';
  // "۲۰۰ تومن برگشت از دیجی‌کالا", and no way there and back
  const back = words.findIndex(({ word }) => word === 'برگشت');
  // "۴۳۲ برگشت", but "اسنپ برگشت ۱۱۰"
  if (back > 0 && [...reading.amounts, ...reading.counts].some(({ to }) => to === back)) return 'daramad';
  const isBack = back >= 0 && !words.some(({ word }) => word === 'رفت');
  if (isBack && words.some(({ word }) => /^(?:پول|از|به|کنسل|حساب)/.test(word))) return 'daramad';
  // "عیدی به نگهبان ساختمون"
  if (
    words.some(
      ({ word }, at) =>
        /^عیدی|^انعام|^پاداش/.test(word) &&
        /^(?:به|برای|واسه)$/.test(words[at + 1]?.word ?? '') &&
        !/^(?:من|ما)$/.test(words[at + 2]?.word ?? ''),
    )
  )
    return 'hazine';
  // "دوچرخه رو دادیم به همسایه ۸۰۰ تومن داد"
  if (givenAway.test(reading.text)) return 'daramad';
  // "عیدی نگهبان"
  if (words.some(({ word }, at) => /^(?:عیدی|انعام|پاداش)$/.test(word) && isWorker(words[at + 1]?.word ?? '')))
    return 'hazine';
  // "لباسو پس دادم، ۹۰۰ برگشت": for what went back, money came.
  // "Paid my neighbour back the million"
  if (givenBack.test(reading.text)) return 'hazine';
  // "۳۰۰ به ام حسن پس دادم"
  const isToSomebody = words.some(({ word }, at) => {
    const next = words[at + 1]?.word ?? '';
    return word === 'به' && (isTitle(next) || isRelative(next) || isGivenName(next));
  });
  if (isToSomebody && /پس داد(?:م|یم)(?!\p{L})/u.test(reading.text)) return 'hazine';
  if (question.has('gaveBack')) return 'daramad';
  // "کرایه فردیس اومد", "اجاره‌ی فردیس واریز شد": what is let brings rent.
  const isRent = words.some(({ word }) => /^(?:اجاره|کرایه|رهن)/.test(word));
  const isLet = pieces.some(({ named, parts }) => [...named, ...parts].some(({ kind }) => kind === 'belonging'));
  // "قبض آب رسید و پرداخت شد": what came is the bill.
  // "لوله‌کش اومد ۱ و ۹۰۰"
  const isVisit =
    isBought && words.some(({ word }) => verbOf(word)?.verb === 'اومد') && !words.some(({ word }) => word === 'پول');
  if (isVisit && !(isRent && isLet) && cameIn(question) !== true && !question.has('income', 'sold', 'benefit'))
    return 'hazine';
  if (args.kind === 'daramad')
    return isBought && question.has('paid') && !question.has('income', 'sold', 'benefit') ? 'hazine' : 'daramad';
  const after = (links: RegExp, ends: RegExp) =>
    words.some(({ word }, at) => ends.test(word) && (links.test(words[at - 1]?.word ?? '') || ends.test(`!${word}`)));
  // "به من داد", "ریخت به کارتم" and what a tenant pays came in; "از کارتش داد" is what somebody of the household paid.
  const isToMe = after(/^(?:به|تو|توی)$/, /^(?:!?(?:بهم|بهمون|برام|برامون|برایم)|من|ما|کارتم|حسابم|کارتمون|حسابمون)$/);
  const isTenant = words.some(({ word }) => /^(?:ال)?مستا?جر|^tenants?$/.test(word));
  // "مامان امیر ۲ میلیون داد"
  const isOfPerson = words.some(
    ({ word }, at) =>
      (isTitle(word) || (at === 0 && isRelative(word))) &&
      at + 1 < words.length &&
      !/^(?:به|با|to)$/.test(words[at - 1]?.word ?? ''),
  );
  if (isTenant && question.has('paid')) return 'daramad';
  if (question.has('came') && (isToMe || isTenant || isLet || isOfPerson || question.has('benefit'))) return 'daramad';
  // "اجاره رو گرفتم"
  if (
    question.has('got') &&
    words.some(({ word }) => /^(?:اجاره|کرایه|(?:ال)?ایجار|rent$)/.test(word)) &&
    !question.has('paid', 'bought')
  )
    return 'daramad';
  if (question.has('came') && after(/^از$/, /^(?:کارتش|حسابش|جیبش)$/)) return 'hazine';
  // "شارژ ساختمان دادن"
  if (isBought && !isRent && words.some(({ word }) => word === 'دادن')) return 'hazine';
  // The rent came: from a tenant, or to the landlord.
  if (question.has('came') && !question.has('bought', 'paid', 'took')) throw whichWay(basis);
  if (!question.has('got')) return 'hazine';
  // "کلاس خصوصی داشتم ۱ و ۶۰۰ گرفتم": money is what one got.
  const [price] = [...reading.amounts, ...reading.counts.filter(({ unit }) => unit === '')];
  const isPaidFor =
    price && worked.test(words[price.from - 1]?.word ?? '') && /^گرفت(?:م|یم)$/.test(words[price.to]?.word ?? '');
  if (isPaidFor) return 'daramad';
  // "Got 4 million for editing a book": money is what came.
  const got = reading.heard.find(({ marks }) => marks.includes('got'));
  if (
    /^(?:got|received)$/.test(words[got?.from ?? -1]?.word ?? '') &&
    reading.amounts.some(({ from }) => from === got!.to)
  )
    return 'daramad';
  if (words.some(({ word }, at) => client.test(word) && words[at - 1]?.word === 'از')) return 'daramad';
  // "پروژه تحویل دادم و گرفتم" was earned, "از داروخانه گرفتم" bought.
  if (isOf('daramad', said) && !isOf('hazine', said)) return 'daramad';
  // "کلاس خصوصی دادم، ۶۰۰ گرفتم": the verb behind the amount tells.
  const figure = [...reading.amounts, ...reading.counts].at(-1);
  const behind = verbOf(words[figure?.to ?? -1]?.word ?? '')?.said ?? '';
  if (question.has('gave') && /^(?:گرفت|داد|پرداخت)/.test(behind))
    return behind.startsWith('گرفت') ? 'daramad' : 'hazine';
  if (isBought && isObjectOfGetting(reading)) return 'hazine';
  // "پول کلاسی که درس دادم گرفتم".
  if (question.has('gave') && !question.has('bought')) throw whichWay(basis);
  // "بابت ترجمه گرفتم" was earned by it.
  const isThing = pieces.some(({ named }) => named.some(({ kind }) => kind === 'category'));
  if (!isThing && words.some(({ word }) => word === 'بابت')) return 'daramad';
  const from = words.findIndex(({ word }) => word === 'از' || word === 'from');
  const source = from < 0 ? undefined : words.findIndex(({ word }, at) => at > from && !isFiller(word));
  const isFromSomebody =
    source !== undefined &&
    !pieces.some(({ from: at, named }) => at === source && named.some(({ kind }) => kind === 'account'));
  const others =
    pieces.filter(({ from: at }) => at !== source).length +
    unknown.filter((word) => word !== words[source ?? -1]).length;
  const sourceWord = words[source ?? -1]?.word ?? '';
  if (isFromSomebody && (isOf('daramad', [sourceWord]) || isRelative(sourceWord) || isTitle(sourceWord)))
    return 'daramad';
  if (!isFromSomebody || isOf('hazine', [sourceWord])) return 'hazine';
  if (others === 0) return 'daramad';
  // "کاپشن گرفتم از حراج" was bought, unless it speaks of money.
  const isOfMoney = words.some(({ word }) => word === 'پول' || word === 'بابت');
  if (
    !isOfMoney &&
    isOf(
      'hazine',
      said.filter((word) => word !== sourceWord),
    )
  )
    return 'hazine';
  throw whichWay(basis);
}

/** Money to or from somebody with whom there are debts may be a loan, its return, or a gift. */
export function personOf(question: Question): Named | undefined {
  const { basis, chosen } = question;
  const { t } = basis;
  const person = question.pieces[0]!.named.find(({ kind }) => kind === 'person');
  if (!person || chosen?.kind === 'flow') return person;
  throw new Unclear({
    prompt: t(
      `با ${person.name} حساب و کتاب داری؛ این قرض بود یا خرج و درآمد؟`,
      `You have open accounts with ${person.name}. Was this a loan or its return, or not?`,
      `بينك وبين ${person.name} حساب. هل كان هذا قرضًا أو ردّه؟`,
    ),
    options: [
      { kind: 'flow', id: 'debt', label: t('قرض یا پس دادن آن', 'A loan or its return', 'قرض أو ردّه') },
      { kind: 'flow', id: 'hazine', label: t('خرج', 'An expense', 'مصروف') },
      { kind: 'flow', id: 'daramad', label: t(...names.income) },
    ],
  });
}
