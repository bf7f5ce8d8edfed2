// What stands in a question, and the ear marked none of it: a second name beside the first, how many are to be told, a sum.
import { kindsSaid } from './books/held.ts';
import { isBill, isOfLoan } from './books/matters.ts';
import { tellingWords } from './books/names.ts';
import { filedIn } from './books/picked.ts';
import { inPersianName } from './books/usual.ts';
import { conditionsIn, isPayer, isSpeaking, ofHome, speaksOfMeToo } from './conditions.ts';
import { hasSlot, type Mark, type Meant, markOf, naming, unmarked } from './form.ts';
import { forms } from './forms.ts';
import type { Listener } from './listener.ts';
import { isOfQuestion, namesIn, saysNothing, speaksOfAll } from './referring-words.ts';
import { sumsIn } from './slots/money.ts';
import { comparable, isThing, phraseKey, sameThings } from './slots/same-things.ts';
import { areCards, isBank, isCash, isDate, namesNothing, Slots, saysOwnAccount } from './slots/slots.ts';
import { plainWords } from './slots/time-said.ts';
import { isTime, tellsTime } from './slots/when.ts';
import { timesApart } from './times-apart.ts';
import { formsOf } from './words/endings.ts';
import { numberAt } from './words/numbers.ts';
import { isGivenName, isRelative, isSelf } from './words/people.ts';
import { spelled, wordsOf } from './words/spelling.ts';

const word = /[\p{L}\p{M}\u200c]+/gu;
const piece = /[\p{L}\p{M}\p{N}\u200c'’]+/gu;
const ofThings = ['asset', 'category', 'plan', 'goal', 'belonging', 'cheque'] as const;
const andBehind = /^\s*(?:(?:و|and|،|,)\s+|و(?=ال|\p{L}{3}))(?:(?:the|our|my)\s+)?(\S+)(?:\s+(\S+))?/u;
const andBefore = /(?:^|\s)([^\s،,]+)(?:\s+(?:و|and)|\s*[،,])\s*(?:(?:the|our|my)\s+)?$/iu;

/** "… for the rent this year, and how much for electricity" */
const andMore =
  /\s(?:و\s|and\s|یا\s|or\s|ولا\s|و(?=كم|لل|لا|على\s))\s*(?:(?:چقدر|چقد|كم|how much)\s+)?(?:(?:برای|بابت|واسه|for|on|على|the)\s+)*(?:لل)?([\p{L}\u200c]{3,})/giu;

/** "قیمت دلار و یورو", "برق و آب و گاز", where not all of them were heard. */
function besideIn({ names }: Listener, text: string, marks: readonly Mark[]): string | undefined {
  const named = marks.filter(({ slot }) => slot === 'what2' || naming.includes(slot));
  if (!named.every(({ slot }) => slot === 'what' || slot === 'what2' || slot === 'who')) return;
  const isHeard = (name: string) => marks.some(({ said }) => said.includes(name) || name.includes(said));
  // "هستي وبارسا"
  const areChildren = named.some(({ said }) => isGivenName(spelled(said)));
  const isWritten = (said: string) =>
    names.titles(said).length > 0 && !isTime(said) && (areChildren || !isGivenName(spelled(said)));
  const isThing = (said: string) =>
    isWritten(said) || (names.firstThing(said) !== undefined && names.bearing(said, ofThings).length > 0);
  return named
    .flatMap(({ said }) => {
      const at = text.indexOf(said);
      if (at < 0) return [];
      const [, next = '', last] = andBehind.exec(text.slice(at + said.length)) ?? [];
      // "أقساط وفواتير"
      const isJoined = said.startsWith('و') && !sameThings.has(comparable(said));
      const [, before = ''] = andBefore.exec(text.slice(0, isJoined ? at + 1 : at)) ?? [];
      const more = [...text.slice(at + said.length).matchAll(andMore)].map(([, one = '']) => one);
      // "غذا و خاک گربه"
      const full = `${next} ${last}`;
      const isFull = tellingWords(last ?? '').length > 0 && isWritten(last!) && isWritten(full);
      return [...(isFull ? [full] : []), next, before, ...more];
    })
    .map((said) => said.replace(/[؟?.!،,]+$/u, ''))
    .find((said) => !isHeard(said) && (isOfDues(said) || (isThing(said) && !isOfQuestion(comparable(said)))));
}

const pair = /(?<!\p{L})(?=([\p{L}\u200c]+\s[\p{L}\u200c]+))/gu;
/** "از کار آزاد چقدر درآمد داشتیم", "did we eat out": called in two words, of which neither names it alone. */
const calledIn = ({ names }: Listener, unheard: string, form: string): string | undefined =>
  // "درهم امروز چنده"
  form.startsWith('price.')
    ? unheard.match(word)?.find((said) => names.bearing(said, ['asset']).length > 0)
    : [...unheard.matchAll(pair)]
        .map(([, said = '']) => said)
        .find((said) => isThing(said) && names.bearing(said, ['category']).length === 1);

const paidFor = /(?<!\p{L})(?:برای|بابت|واسه|برا|on|for|على|ع)\s+([\p{L}\u200c-]{3,})(\s\p{L}{3,})?/giu;
/** "امسال برای ارزاق چقدر دادیم": what stands behind "for" was paid for, also where nobody knows the word. */
function paidForIn({ names }: Listener, unheard: string, form: string): string | undefined {
  if (!/^(?:spent\.(?:sum|count|rate|list|top|largest)|earned\.(?:sum|last)|thing\.last)$/.test(form)) return;
  // What comes home comes from somewhere.
  const isPlace = (one: string) => form === 'earned.sum' && ofHome.test(one);
  const isNamed = (one: string) =>
    !isOfQuestion(comparable(one)) && !isTime(one) && !isRelative(spelled(one)) && !isPlace(one);
  const said = [...unheard.matchAll(paidFor)]
    // "For night shifts"
    .map(([, first = '', next = '']) => (isTime(first) && !isTime(first + next) ? first + next : first))
    .find(isNamed);
  if (said) return said;
  // Of tyres that nobody bought no other payment is the last.
  if (form.startsWith('thing.')) return names.firstThing(unheard, true);
  if (!/^(?:spent\.(?:sum|count|rate)|earned\.sum)$/.test(form)) return;
  // "عیدی‌هایی که دادیم", but not "خریدیم"
  const isThing = (one: string) => tellingWords(one.replace(/(?:یم|م)$/u, '')).length > 0;
  const isWritten = (one: string) => one.length > 3 && isNamed(one) && isThing(one) && names.titles(one).length > 0;
  // What nobody paid for is no reason to tell all that was spent.
  const written = unheard.match(word)?.find(isWritten);
  // "۵ دی که مهمون داشتیم": nor is all that was said paid for.
  const isOpen =
    form !== 'earned.sum' && !/(?<!\p{L})(?:که|when|while|after|since|لما|وقت|يوم)(?!\p{L})/iu.test(unheard);
  return written ?? (isOpen ? names.firstThing(unheard, true) : undefined);
}

/** "How much do we have in the bank" is without the cash, and "how much cash" without the bank. */
function placeIn(unheard: string, { form, marks }: Meant): string | undefined {
  // "What do we owe the bank?"
  if (
    /^(?:owing\.(?:all|one)|loans?\.(?:all|left|month|size))$/.test(form) &&
    !marks.some(({ slot }) => naming.includes(slot))
  )
    return unheard.match(word)?.find(isBank);
  if (!/^balance\.(?:one|all|most|least)$/.test(form) || marks.some(({ slot }) => slot === 'account')) return;
  const words = unheard.match(word) ?? [];
  const [place, ...others] = [isBank, isCash, areCards].flatMap((isPlace) => words.find(isPlace) ?? []);
  return others.length === 0 ? place : undefined;
}

const isSomebody = (name: string): boolean => isGivenName(spelled(inPersianName(name)));
const isOfDues = (word: string): boolean =>
  isBill(word) || kindsSaid(word).some((kind) => kind === 'plan' || kind === 'cheque');

/** The car and the children cost many things. */
const isMatter = (said: string): boolean =>
  [comparable('خودرو'), comparable('بچه')].includes(sameThings.get(phraseKey([comparable(said)]))?.[0] ?? '');

/** "چقدر باید قسط بدیم" asks of nothing else that is due, and "ماشین رفت تعمیرگاه" of nothing else that the car costs. */
function narrowerIn({ names }: Listener, unheard: string, { form, marks }: Meant): string | undefined {
  const [thing, ...others] = marks.filter(({ slot }) => slot === 'what2' || naming.includes(slot));
  // "امسال چقدر قسط دادیم", "خرج دخترم": not all that was spent.
  if (!thing && /^spent\.(?:sum|count|rate|list)$/.test(form))
    return unheard.match(word)?.find((one) => isOfLoan(spelled(one)) || isRelative(spelled(one)) || isBill(one));
  if (!thing)
    return /^due\.(?:list|sum|next|late|covered)$/.test(form) ? unheard.match(word)?.find(isOfDues) : undefined;
  // "پارسا رو آخرین بار کی بردیم دکتر"
  const isOfOne = form.startsWith('thing.') && isSomebody(thing.said);
  const isWide = isOfOne || (thing.slot === 'what' && isMatter(thing.said));
  return isWide && others.length === 0 && /^(?:spent|thing)\./.test(form) ? names.firstThing(unheard) : undefined;
}

const mostBeside = 2;
const mostListed = 5;

const ofKind = { asset: /^(?:asset|price)\./, plan: /^(?:loan|due|thing)\./, cheque: /^cheque\./ } as const;

/** "الأكل" of "الأكل برا", "food" of "food orders": what has a name in several words is all of them. */
function inFull({ names }: Listener, text: string, { form, marks }: Meant): readonly Mark[] {
  const kind = (['asset', 'plan', 'cheque'] as const).find((one) => ofKind[one].test(form));
  const isOfPaid = /^(?:spent|earned)\./.test(form);
  const titlesOf = (one: string) =>
    names.titles(one).filter((title) => one.split(' ').every((word) => names.isCalled(title, word)));
  const called = (one: string) => (kind ? names.bearing(one, [kind]) : isOfPaid ? titlesOf(one) : []).length;
  // "طلاهای ۱۸ عیارمون" is no coin, "the car installment" one of several, and "اتاق بالا" one of two rooms.
  const isNarrower = (full: string, said: string) => {
    const [some, all] = [called(full), called(said)];
    // "شيك الأدوات المنزلية"
    if (kind === 'cheque') return some > 0 && all === 0;
    return some > 0 && (some < all || (!isOfPaid && isOfDues(all === 0 ? said : full.replace(said, '').trim())));
  };
  const isFree = (one: string) => !marks.some(({ said }) => said.split(' ').includes(one));
  // "آب برق گاز"
  const isOne = (one: string) => isThing(one) && names.bearing(one, ['category']).length === 1;
  const isList = (full: string) => form.startsWith('spent.') && /\s\S+\s/.test(full) && full.split(' ').every(isOne);
  return marks.map((mark) => {
    const { slot, said } = mark;
    const at = slot.startsWith('what') || slot === 'without' ? text.indexOf(said) : -1;
    if (at < 0) return mark;
    const [before, behind] = [text.slice(0, at), text.slice(at + said.length)].map((part) => part.match(piece) ?? []);
    if (slot === 'without') {
      // "بدون اجاره و خرید ماهانه"
      const [last, next = ''] = [said.split(' ').at(-1), behind![0]];
      const isOther = next === '' || !isFree(next) || saysNothing(next) || isGivenName(spelled(next));
      return !isOther && names.titles(`${last} ${next}`).length > 0 ? { slot, said: `${said} ${next}` } : mark;
    }
    const wider = [mostBeside, 1].flatMap((many) => [
      { beside: behind!.slice(0, many), full: [said, ...behind!.slice(0, many)].join(' ') },
      { beside: before!.slice(-many), full: [...before!.slice(-many), said].join(' ') },
    ]);
    const isWider = ({ beside, full }: (typeof wider)[number]) =>
      beside.length > 0 &&
      beside.every(isFree) &&
      text.includes(full) &&
      (isThing(full) || isList(full) || (!/ (?:و|and) /iu.test(full) && isNarrower(full, said)));
    return { ...mark, said: wider.find(isWider)?.full ?? said };
  });
}

const once = /^(?:last|past|قبلی|گذشته|الماضي|الماضية|الفاتت)$/iu;
/** No school, which begins on a day, too. */
const isFeast = (word: string): boolean => isThing(word) && /^F(?!7-1$)/.test(plainWords(word));

/** "یلدای پارسال" is what was paid for it, on whichever day. */
function asFeast({ names }: Listener, text: string, { form, marks }: Meant): readonly Mark[] {
  const named = marks.filter(({ slot }) => slot === 'what2' || naming.includes(slot));
  const bare = (word: string) => (isThing(word) ? word : word.replace(/ی$/u, ''));
  const feastIn = ({ said }: Mark) =>
    said
      .split(' ')
      .map(bare)
      .find((word) => isFeast(word) && names.titles(word).length > 0);
  const time = marks.find((mark) => mark.slot.startsWith('when') && feastIn(mark));
  // For this year's Nowruz one pays in last year's Esfand, and "پارسال لباس عید چند شد" asks what was paid then.
  const nowruz = named.flatMap(({ said }) => said.split(' ')).find((word) => plainWords(word) === plainWords('نوروز'));
  if (nowruz && !time && form.startsWith('spent.'))
    return marks.map((mark) => {
      const said = `${nowruz} ${mark.said}`;
      const isOfFeast = text.includes(said) || !/past year|year@-1/.test(plainWords(mark.said));
      return mark.slot.startsWith('when') && isOfFeast && isTime(said) ? { ...mark, said } : mark;
    });
  const feast = time && feastIn(time);
  const isNamed = named.some((mark) => plainWords(feastIn(mark) ?? '') === plainWords(feast ?? ''));
  // "Since Yalda" is a time.
  const isSince = time && /\b(?:since|until|before|after|hence|ago)\b/.test(plainWords(time.said));
  if (!form.startsWith('spent.') || !feast || isSince || (named.length > 0 && !isNamed)) return marks;
  const isOther = (word: string) => bare(word) !== feast && !/^(?:شب|ب?ليلة|night|of|عيد)$/iu.test(word);
  const rest = time.said.split(' ').filter(isOther).join(' ');
  const said = once.test(rest) ? 'last year' : rest;
  return [
    ...(isNamed ? [] : [{ slot: 'what' as const, said: feast }]),
    ...marks.flatMap((mark) => (mark === time ? (isTime(said) ? { ...mark, said } : []) : mark)),
  ];
}

/** "سه بار آخر که رفتیم رستوران", "our last five purchases" */
const tellsLatest = /^(?:spent|earned)\.(?:list|sum|count|rate)$|^(?:thing|earned)\.last$/;
const latest = /(?<!\p{L})(?:آخر(?:ی|ین|م|مون)?|اخیر|last|latest|recent|الأخيرة?)(?!\p{L})/iu;
const tellsSome = /^(?:spent\.(?:largest|smallest|top)|shared\.bill)$/;
const ofSum = /^(?:balance\.one|plan\.(?:afford|monthly|when_sum)|asset\.(?:enough|worth)|spent\.find|shared\.bill)$/;
const most = 20;

/** "The five largest expenses", "can we pay 40 million for it". */
function numbersIn(unheard: string, { form, marks }: Meant): readonly Mark[] {
  const isSaid = (...slots: readonly Mark['slot'][]) => marks.some(({ slot }) => slots.includes(slot));
  if (ofSum.test(form) && !isSaid('amount', 'most', 'each')) {
    // "لاستیک بیست‌میلیون" holds its price.
    const [sum] = [unheard, ...marks.map(({ said }) => said)].flatMap((text) =>
      sumsIn(text).map(({ from, to }) => text.slice(from, to)),
    );
    return sum ? [{ slot: 'amount', said: sum }] : [];
  }
  if (isSaid('count')) return [];
  const words = wordsOf(unheard);
  if (!(tellsSome.test(form) || (tellsLatest.test(form) && latest.test(unheard)))) return [];
  const isCount = (_: unknown, at: number) => {
    const { value = 0, isOrdinal = true } = numberAt(words, at) ?? {};
    return !isOrdinal && value > 1 && value <= most;
  };
  const count = words.find(isCount);
  return count ? [{ slot: 'count', said: unheard.slice(count.from, count.to) }] : [];
}

const holdsMoney = /^(?:balance\.(?:one|all)|due\.covered|(?:it|asset)\.enough|plan\.(?:after|reserve))$/;

/** The account in which money lies; "چقد اون تو داریم" names none. */
function accountIn(listener: Listener, text: string, isMoved: boolean): string | undefined {
  const place = new Slots(listener, []).accountIn(text, isMoved);
  return place && !saysNothing(place) ? place : undefined;
}

/** "پول نقد و پس‌انداز": the second account, where only the first was heard. */
function accountBeside({ names }: Listener, text: string, marks: readonly Mark[]): string | undefined {
  const [account, ...others] = marks.filter(({ slot }) => slot === 'account');
  if (!account || others.length > 0) return;
  const behind = text.slice(text.indexOf(account.said) + account.said.length).replace(/[؟?.!]+$/u, '');
  const [, next = '', last = ''] = andBehind.exec(behind) ?? [];
  // "Amir's card and mine"
  const isAccount = (said: string) =>
    isSelf(said) || saysOwnAccount(said) || (said !== '' && names.bearing(said, ['account']).length === 1);
  return [`${next} ${last}`.trim(), next].find(isAccount);
}

const besides = /(?<!\p{L})(?:با|with|مع)\s+$/iu;
/** "چند بار با امیر رفتیم سینما": who came along paid nothing. */
function asCompany(text: string, form: string, { slot, said }: Mark): Mark {
  const isWith = slot === 'who' && /^(?:spent|thing)\./.test(form) && besides.test(text.slice(0, text.indexOf(said)));
  return isWith ? { slot: 'to', said } : { slot, said };
}

/** "The house account" is no thing that one pays for, nor is a child. */
function asOwner(listener: Listener, form: string, { slot, said: typed }: Mark): Mark {
  // "Azar's spending", "Amir's expenses"
  const said = typed.replace(/['’]s (?:spending|expenses|costs)$/iu, '');
  // "How much did the weekend cost?", "خرج عید", where nothing is written down so
  const plain = slot === 'what' ? plainWords(said) : '';
  const filed = filedIn(listener.basis, form.startsWith('earned.') ? 'daramad' : 'hazine').map(({ title }) => title);
  const isFree = /^F(?!7-1$)\S+$/.test(plain) && !listener.names.titles(said).some((title) => filed.includes(title));
  const isThen =
    isFree || (/^(?:weekend|[WMGS]\d+)$/.test(plain) && !isThing(said)) || (said !== typed && isTime(said));
  if (isThen) return { slot: 'when', said };
  if (slot !== 'what') return { slot, said };
  // "برای خودم", "على روحي"
  if (isSelf(said)) return { slot: 'who', said: listener.basis.t('من', 'me', 'أنا') };
  const isAccount = new Slots(listener, []).accountIn(said) === said;
  const isChild = /^(?:thing|spent)\./.test(form) && isSomebody(said);
  return { slot: isAccount ? 'account' : isChild ? 'who' : slot, said };
}

const company =
  /(?<!\p{L})(?:با (?:دوست|رفیق|رفقا)\p{L}*|with (?:(?:my|the|our) )?(?:friends|girls|mates|lads)|مع (?:ال)?(?:صديق|صاحب|صحاب|[أا]صحاب|[أا]صدق|رفق|رفيق|بنات|شباب|ربع)\p{L}*)(?!\p{L})/iu;
/** "چند بار با دوستام رفتم کافه" is asked of «کافه با دوستان», where that is written down. */
function inCompany(listener: Listener, text: string, mark: Mark): Mark {
  if (mark.slot !== 'what' || !company.test(text)) return mark;
  // Coffee with friends is had in a café.
  const place = listener.names.isCalled('قهوه', mark.said) ? 'کافه' : mark.said;
  const said = asWritten(listener, `${text} ${place} با دوستان`, place, listener.names.titles(place));
  return said === place ? mark : { ...mark, said };
}

/** "روغن رو آخرین بار کی عوض کردم" is asked of «تعویض روغن»: what is narrower wins. */
function asNarrower({ names }: Listener, unheard: string, mark: Mark): Mark {
  if (mark.slot !== 'what') return mark;
  // "واحد اجاره‌ای چقدر خرج تعمیر داشته": what it cost to repair that.
  const [, cost] = /(?<!\p{L})(?:خرج|هزینه(?:\u200cی)?)\s([\p{L}\u200c]{3,})/u.exec(unheard) ?? [];
  if (cost && names.firstThing(cost)) return { ...mark, said: `${cost} ${mark.said}` };
  const all = (unheard.match(word) ?? []).map((one) => `${mark.said} ${one}`);
  return { ...mark, said: all.find((said) => isThing(said) && names.titles(said).length > 0) ?? mark.said };
}

/** "ته آذر چیزی برامون موند": what was left then is left of all the month. */
const asWhole = (form: string, mark: Mark): Mark =>
  form === 'saved.sum' && mark.slot === 'when' && /^end (?!\d)/.test(plainWords(mark.said))
    ? { ...mark, said: mark.said.replace(/^(?:.*end of|\S+)\s/iu, '') }
    : mark;

const employer =
  /(?<!\p{L})(?:office|company|employer|firm|اداره|شرکت|کارفرما|ال(?:شركة|مكتب|دوام))(?!\p{L})(?=.*(?:pa(?:y|id)s? me|(?<!\p{L})(?:بهم|به من)(?!\p{L})|(?:دفع|[أاع]?عط)\p{L}*(?:لي|ني)))/iu;
/** "What did the office pay me this year": that is the wage, and no lunch there. */
function asWage({ names }: Listener, text: string, { form, marks }: Meant): readonly Mark[] {
  const [payer] = (form.startsWith('earned.') && names.titles('حقوق').length > 0 && employer.exec(text)) || [];
  const isOther = ({ slot, said }: Mark) => slot !== 'what' && !said.includes(payer!);
  return payer ? [...marks.filter(isOther), ...markOf('what', 'حقوقم')] : marks;
}

const andWithin = /\s+(?:و|and)\s+/iu;
/** Only Arabic joins it to the next word: "واحد" is a flat. */
const andInArabic = /\s+و\s*(?!ال|ام(?!\p{L}))(?=\p{L}{2})/u;
/** "أكل ومواصلات" and "دکتر و دوای بچه‌ها" are two things, unless something is written down so. */
function asTwo({ names, language }: Listener, form: string, mark: Mark): readonly Mark[] {
  const { slot, said } = mark;
  const parts = said.split(language === 'ar' ? andInArabic : andWithin);
  const isWritten = names.titles(said).length > 0 || names.bearing(said, ofThings).length === 1;
  const isOne = slot !== 'what' || form.endsWith('.versus') || parts.length < 2 || isThing(said) || isWritten;
  if (isOne || !parts.every((part) => names.firstThing(part) ?? names.titles(part)[0])) return [mark];
  // "مدرسه‌ی زهرا و مصطفی"
  const [, thing = '', ...owners] = /^(.+) (\S+)$/u.exec(parts[0]!) ?? [];
  const areOwners = [...owners, ...parts.slice(1)].every((whose) => isRelative(spelled(whose)) || isGivenName(whose));
  return parts.map((part, at) => ({
    slot: at === 0 ? 'what' : 'what2',
    said: areOwners && at > 0 ? `${thing} ${part}` : part,
  }));
}

/** "مشوار الشمال" is a journey, where no such ride is written down. */
function asJourney({ names }: Listener, mark: Mark): Mark {
  const said = mark.said.replace(/^(?:ال)?مشوار(?:نا)?(?= )/u, 'رحلة');
  const isRide = said === mark.said || names.titles(mark.said).length > 0 || names.titles(said).length === 0;
  return mark.slot !== 'what' || isRide ? mark : { ...mark, said };
}

const happened =
  /(?<!\p{L})(?:(?:از|من|منذ) (?:وقتی|زمانی|روزی|وقت|يوم|لما|أن)|since (?=\p{L}+ \p{L}+))(?:(?!\s(?:(?:روی هم|سر جمع|در کل|چ(?:قدر?|ند)|به|برای|how|what|did|have|شكد|كم|قديش)(?!\p{L})))[^،,؟?.])+/iu;
/** "از وقتی تابستون تموم شد" is not since it began. */
function sinceThen(text: string, mark: Mark): Mark {
  const event = happened.exec(text)?.[0].trim() ?? '';
  return mark.slot === 'when' && event.includes(mark.said) && isTime(event) ? { ...mark, said: event } : mark;
}
/** "از وقتی برگشتم سر کار": nobody knows when that was. All until now is told, and that it is. */
function eventIn(text: string, { form, marks }: Meant): string | undefined {
  const event = happened.exec(text)?.[0].trim() ?? '';
  // "Since the day we moved"
  const isOfTime = tellsTime(event.replace(/ (?:the day|روزی) /iu, ' ')) || hasSlot(marks, 'when', 'due', 'per');
  return !isOfTime && /^(?:spent|earned)\.(?:sum|count)$/.test(form) ? event : undefined;
}

/** "شب چله خانه نعیم چقدر شد": what is written down just so is meant as a whole, and nobody named in it besides. */
function titleIn({ names }: Listener, text: string): string | undefined {
  const words = text.match(piece) ?? [];
  const tells = (word: string) => tellingWords(word).length > 0 && !isOfQuestion(comparable(word));
  const runs = [5, 4, 3, 2].flatMap((length) => words.map((_, at) => words.slice(at, at + length).join(' ')));
  return runs.find((run) => text.includes(run) && run.match(/^\S+|\S+$/g)!.every(tells) && names.isWritten(run));
}

/**
 * All that a question says.
 * @param isFurther it goes on with another one, and may name nothing new: "how much is left in the account?"
 */
export function allAsked(listener: Listener, text: string, heard: Meant, isFurther: boolean): readonly Mark[] {
  const { form } = heard;
  const since = eventIn(text, heard);
  if (since) {
    const others = heard.marks.filter(({ said }) => !since.includes(said));
    return [
      ...allAsked(listener, text.replace(since, ' , '), { form, marks: others }, isFurther),
      ...markOf('when', listener.basis.t('تا حالا', 'so far', 'حتى الآن')),
      ...markOf('to', since),
    ];
  }
  // "برنج بود که خود امیر گفت بخر": who said something paid for nothing.
  const isSaying = ({ slot, said }: Mark) =>
    slot === 'who' && /^(?:spent|thing|earned|price)\./.test(form) && isSpeaking(text, said);
  // "خواهرم می‌خواد عید بره اصفهان. سفر ما چقدر شد؟", "على العموم كم دفعنا كهرباء": one of them says what is meant.
  const [asked = ''] = /[^.؛؟!?]+[.؟!?\s]*$/u.exec(text) ?? [];
  const isMeant = ({ slot, said }: Mark) =>
    slot === 'what' && asked.includes(said) && listener.names.strange(said).length < said.split(' ').length;
  // "Nobody felt like cooking, so we ordered pizza. What did we pay?"
  const thingIn = (part: string) => listener.names.firstThing(unmarked(part, heard.marks));
  const isStrange = ({ said }: Mark) =>
    !asked.includes(said) &&
    Boolean(thingIn(asked) ?? (listener.names.titles(said).length === 0 && !isThing(said) && thingIn(text)));
  const isAside = (mark: Mark) =>
    mark.slot === 'what' && !isMeant(mark) && (heard.marks.some(isMeant) || isStrange(mark));
  // "که مثل پارسال گیر نکنیم" asks of no such time.
  const isLikeThen = ({ slot, said }: Mark) =>
    slot === 'when' && /(?<!\p{L})(?:مثل|عین|like|زي|متل|بحال)\s+$/iu.test(text.slice(0, text.indexOf(said)));
  const untimed = heard.marks.filter(({ slot }) => slot !== 'when');
  const uses = forms.get(form)?.uses ?? [];
  const written = (uses.includes('what') && titleIn(listener, text)) || '';
  // "عرس ابن عمي بالبصرة شگد انطيت نقوط": nothing else is called so.
  const isInTitle = ({ slot, said }: Mark) =>
    (slot !== 'what2' && ` ${written} `.includes(` ${said} `)) ||
    (slot === 'what' && !isThing(said) && listener.names.titles(said).length === 0);
  const title = heard.marks.some(isInTitle) || !hasSlot(heard.marks, 'what') ? written : '';
  // Of "ویتامین دی امسال" Dey is no time.
  const withoutName = ({ slot, said }: Mark): readonly Mark[] => {
    const [first = '', ...rest] = said.split(' ');
    const before = text.slice(0, text.indexOf(said)).trim().split(' ').at(-1)!;
    const isNamed = slot === 'when' && listener.names.isWritten(`${before} ${first}`);
    return markOf(slot, isNamed ? rest.join(' ') : said);
  };
  const others = (title ? heard.marks.filter((mark) => !isInTitle(mark)) : heard.marks).flatMap(withoutName);
  const whats = asWage(listener, text, { form, marks: [...markOf('what', title), ...others] })
    .filter((mark) => !isSaying(mark) && !isAside(mark) && !isLikeThen(mark))
    .map((mark) => inCompany(listener, text, asCompany(text, form, asOwner(listener, form, mark))))
    // "الباص من أول المدارس"
    .map((mark) => asNarrower(listener, unmarked(text, untimed), mark));
  const marks = whats.flatMap((mark) => asTwo(listener, form, mark));
  // Whose two things are was said once.
  const parted = title || (whats.find((mark) => !marks.includes(mark))?.said ?? '');
  const { conditions, rest } = conditionsIn(listener, text.replace(parted, parted && ' , '), { form, marks });
  // From which account dinner was paid, by whom and for whom, says nothing of dinner.
  const isOfPaid = /^(?:spent|earned)\.(?!versus|compare)/.test(form);
  const isName = (mark: Mark) =>
    (naming.includes(mark.slot) || mark.slot === 'what2') &&
    !namesNothing(mark.said) &&
    tellingWords(mark.said).length > 0 &&
    !(isOfPaid && (mark.slot === 'who' || isPayer(listener, mark)));
  const isNew = (said: string) => !namesNothing(said) && kindsSaid(said).length === 0;
  const names = isFurther ? namesIn(rest).filter(isNew).join(' , ') : rest;
  const isOpen = uses.includes('what') && !marks.some(isName);
  const thing = isOpen
    ? (calledIn(listener, names, form) ?? listener.names.firstThing(names) ?? paidForIn(listener, names, form))
    : undefined;
  const narrower = narrowerIn(listener, rest, { form, marks: [...marks, ...markOf('what', thing)] });
  // "Electricity, water and gas", of which one or two were heard.
  const beside: Mark[] = [];
  for (let next: string | undefined = ''; uses.includes('what') && next !== undefined && beside.length < mostListed; ) {
    next = besideIn(listener, text, [...marks, ...markOf('what', thing ?? narrower), ...beside]);
    beside.push(...markOf(next && isGivenName(spelled(next)) ? 'who2' : 'what2', next));
  }
  const whole = timesApart(listener, unmarked(text, beside), {
    form,
    marks: inFull(listener, text, { form, marks }),
  }).map((mark) => asWhole(form, sinceThen(text, mark)));
  const added = [...new Set([thing, narrower])]
    .flatMap((said) => markOf('what', said))
    .map((mark) => asOwner(listener, form, mark))
    // "فالسيمانة اللي فاتت" was heard as one time.
    .filter(({ slot }) => slot !== 'when' || !hasSlot(whole, slot));
  const people = [...marks, ...conditions].filter(({ slot }) => slot === 'who' || slot === 'who2');
  const me = listener.basis.t('من', 'me', 'أنا');
  const isBesideMe =
    people.length === 1 && !people[0]!.said.split(' ').includes(me) && speaksOfMeToo(listener, text, form);
  const isPlace = holdsMoney.test(form) && !hasSlot(marks, 'account') && !(form === 'balance.all' && speaksOfAll(text));
  const place = isPlace ? accountIn(listener, rest, form === 'plan.after') : undefined;
  const places = markOf('account', place ?? placeIn(rest, { form, marks }));
  const isHeld = /^(?:balance\.|spent\.(?:sum|list|count)$)/.test(form);
  const other = isHeld ? accountBeside(listener, text, [...marks, ...places]) : undefined;
  // "امروز چقدر کار کردم", "اسفند چقدر درآمد داشتم"
  const isPrice = form.startsWith('price.');
  const isOfTime = isPrice || (!isFurther && /^(?:spent|earned)\.(?:sum|count|list)$/.test(form));
  const isTimeless = isOfTime && !hasSlot(whole, 'when', 'when2', 'per');
  const times = isTimeless ? new Slots(listener, []).timesIn(isPrice ? text : rest).map(({ said }) => said) : [];
  const isThen = (said: string) =>
    (isPrice ? /^(?!D0$|moment$)/ : text.startsWith(said) ? /^[DMSG]-?\d+$/ : /^D(?:0|-\d)$/).test(plainWords(said));
  const isOther = ({ slot, said }: Mark) => slot === 'who' && other?.split(' ').includes(said);
  // "از وقتی مدرسه‌ها باز شد" is only a time.
  const begin = whole.find(({ said }) => /^since /.test(plainWords(said)))?.said;
  const isTimeOnly = ({ slot, said }: Mark) =>
    (slot === 'what' && said !== begin && begin?.includes(said)) ||
    // Of "the last two years" the two are no count.
    (slot === 'count' && whole.some((one) => one.slot === 'when' && one.said.split(' ').includes(said)));
  return [
    ...asFeast(listener, text, { form, marks: whole }),
    ...inFull(listener, rest, { form, marks: [...added, ...beside] }),
    ...markOf('who2', isBesideMe ? me : undefined),
    ...numbersIn(rest, { form, marks }),
    ...places,
    ...markOf('account', other),
    ...markOf('when', times.find(isThen)),
    ...conditions,
    // "On my card and Amir's"
  ].flatMap((mark) => (isOther(mark) || isTimeOnly(mark) ? [] : asJourney(listener, mark)));
}

/** "برای هستی کاپشن خریدم", "آرتین رو بردم دکتر" */
const forWhom =
  /(?<=(?<!\p{L})(?:برای|واسه\u200c?ی?|برا|for)\s)\p{L}+|\p{L}+(?=\s(?:(?:رو|را)\s)?برد(?:م|یم)(?!\p{L}))/iu;
/** "مهمون اتاق بالا … کرایه داد" is «کرایه اتاق بالا»: as the books call it, where all of that is said. */
function asWritten({ names }: Listener, text: string, said: string, written: readonly string[]): string {
  const words = text.match(word) ?? [];
  const isSaid = (title: string) =>
    (!text.includes(said) || title.split(' ').length > said.split(' ').length) &&
    tellingWords(title).every(({ word }) => words.some((typed) => names.isCalled(word, typed)));
  return written.filter(isSaid).toSorted((one, other) => other.length - one.length)[0] ?? said;
}
const ofLoan = /^t\.(?:lent|borrowed|paid_back|got_back)$/;
const isOut = /^t\.(?:expense|lent|paid_back|cheque_given|instalment|bought)$/;

/** Of "بیست و هفتم آذر" and "في اليوم العاشر" nothing is a sum, and nothing was bought. */
function withDate(listener: Listener, text: string, marks: readonly Mark[]): readonly Mark[] {
  const date = new Slots(listener, []).timesIn(text).find(({ said }) => isDate(said))?.said ?? '';
  const isCut = ({ slot, said }: Mark) =>
    (said !== date && ` ${date} `.includes(` ${said} `)) || (slot === 'what' && /^\d+\.$/.test(plainWords(said)));
  const cut = marks.filter(isCut);
  if (cut.length === 0) return marks;
  const slot = cut.find((mark) => mark.slot === 'due')?.slot ?? 'when';
  return [...marks.filter((mark) => !cut.includes(mark)), ...markOf(slot, date)];
}

const aside =
  /\s(?:after|بعد(?: از)?)\s(?:(?:\p{L}+|\d+)\s(?:days|weeks|months|years|روز|هفته|ماه|سال|[أا]يام|[أا]سابيع|[أا]?شهر|شهور|سن(?:ة|ين|وات))|مدت\u200c?ها|ages|شهرين|سنتين|[أا]سبوعين)(?!\p{L})|\s(?:چون|because|cos|حيت|ل[أا]ن\p{L}*)\s[^،,.؛!؟]*|(?<!\p{L})(?:at home|(?:توی?|در) (?:خونه|خانه)|(?:في |ب)البيت|(?:no|did ?n['’]?o?t have(?: any)?|ما (?:كان )?(?:عندي|معي)) (?:cash|كاش)|نقد (?=نداشت|نبود))(?!\p{L})/giu;
/** "Because we had guests last night" tells no day of a payment, and "at home" no account. */
const withoutAsides = (text: string): string =>
  text.replace(aside, (part) => (sumsIn(part).length > 0 ? part[0] + withoutAsides(part.slice(1)) : ' , '));

/** All that a card holds: for what it was paid, from which account, and on which day. */
export function allTold(listener: Listener, text: string, { form, marks: heard }: Meant): readonly Mark[] {
  // "Yesterday's ice cream was 300, not 348"
  const isOpen = form === 'd.edit' && !hasSlot(heard, 'what', 'who', 'account');
  if (isOpen) return [...heard, ...markOf('what', listener.names.firstThing(unmarked(text, heard), true))];
  // "هر ماه چهارم پنج و هشتصد حقابه میدم"
  const isDayLeft = form === 'd.repeat' && !hasSlot(heard, 'when', 'due');
  if (isDayLeft) return [...heard, ...markOf('due', new Slots(listener, []).timesIn(unmarked(text, heard))[0]?.said)];
  if (!form.startsWith('t.')) return heard;
  const told = form === 't.transfer' ? text : withoutAsides(text);
  const isCheque = form.startsWith('t.cheque');
  const isAside = ({ slot, said }: Mark) =>
    (slot === 'when' || slot === 'account') && text.includes(said) && !told.includes(said);
  const marks = withDate(listener, text, heard).filter((mark) => !isAside(mark));
  const unheard = unmarked(told, marks);
  // "تعشينا برا ٩٠٠ ألف" was dinner.
  const isOfThing = /^t\.(?:expense|refund)$/.test(form) && !hasSlot(marks, 'what');
  // "دادم ماشین رو کارواش", "وديت الولاد الملاهي": it was paid for what they got.
  const nameIn = (said = '') => (isThing(said) ? undefined : formsOf(said).find((one) => isGivenName(spelled(one))));
  const isWide = ({ slot, said }: Mark) => slot === 'what' && (isMatter(said) || nameIn(said) !== undefined);
  const wide = form === 't.expense' && marks.find(isWide);
  const thing = isOfThing || wide ? listener.names.firstThing(unheard, true) : undefined;
  // A cheque "to the travel agency" is not drawn on the travel money.
  const source = isOut.test(form) ? unheard.replace(/(?<!\p{L})(?:to|به|إلى|الى)\s+(?:the\s+)?\S+/giu, ' , ') : unheard;
  const whom = (thing && wide && nameIn(wide.said)) || nameIn(forWhom.exec(unheard)?.[0]);
  // "I lent Somayeh another million"
  const payees = (said: string) => [
    ...new Set(listener.names.bearing(said, isCheque ? ['cheque', 'person'] : ['person']).map(({ name }) => name)),
  ];
  const isKnown = (one: string) => one.length > 2 && payees(one).length === 1;
  const isOfSomebody = ofLoan.test(form) || (isCheque && !hasSlot(marks, 'what'));
  const someone = isOfSomebody ? unheard.match(word)?.find(isKnown) : form === 't.expense' ? whom : undefined;
  const place = hasSlot(marks, 'account') ? undefined : accountIn(listener, source, form === 't.transfer');
  // Of "120 dollars" the dollars were bought.
  const isOther = !marks.some(({ said }) => place && said.includes(place));
  // "هفته‌ی پیش یادم رفت بنویسم، سه‌شنبه مرغ خریدم": the day is told beside a longer time.
  const slots = new Slots(listener, []);
  // "دیروز... نه پریروز"
  const isMeant = (said: string) => !/^[\s.…،,]+(?:نه|no|لا)(?!\p{L})/iu.test(text.split(said)[1] ?? '');
  const isDay = ({ slot, said }: Mark) =>
    slot === 'due' ||
    (slot === 'when' && isMeant(said) && !/^(?:week|month)$/.test(slots.timesIn(said)[0]?.period.kind ?? ''));
  const dayIn = (said: string) => (marks.some(isDay) ? undefined : slots.dayIn(said));
  // "عشاء البارحة" was dinner, and yesterday.
  const dated = marks.find(({ slot, said }) => slot === 'what' && said.includes(' ') && dayIn(said));
  // "ریخت به کارت حقوقم" tells no payday.
  const day = dayIn(dated?.said ?? unheard.replace(place ?? '', ' , '));
  const isOne = /^t\.(?:expense|income|refund)$/.test(form) && sumsIn(text).length < 2;
  const writtenFor = (slot: Mark['slot'], said: string) =>
    isCheque && /^wh(?:o|at)$/.test(slot) ? payees(said) : isOne && slot === 'what' ? listener.names.titles(said) : [];
  return [
    ...marks.map((mark) =>
      mark === dated
        ? { ...mark, said: mark.said.replace(day!, '').trim() }
        : { ...mark, said: (mark === wide && thing) || mark.said },
    ),
    ...markOf('when', day),
    ...markOf('what', isOfThing ? thing : undefined),
    ...markOf('who', hasSlot(marks, 'who') ? undefined : someone),
    ...markOf('account', isOther ? place : undefined),
  ].map(({ slot, said }) => ({ slot, said: asWritten(listener, told, said, writtenFor(slot, said)) }));
}
