// Of which gold, coins, car or land somebody speaks: by the words of the market and by what the household calls its own.
import { AssetType } from '#core/model/records/asset-type.ts';
import { Property } from '#core/model/records/property.ts';
import { assets } from '#server/features/market/assets.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { arabicVerb } from '../lexicon/arabic-verbs.ts';
import { meaningsOf, sameWord } from '../lexicon/same-words.ts';
import type { Reading } from '../reading.ts';
import { isGivenName } from '../words/people.ts';
import { spelled, wordsOf } from '../words/spelling.ts';
import { isQuarterMore, isQuarterOf } from '../words/units.ts';
import { verbOf } from '../words/verbs.ts';
import { allOwned } from './estate.ts';

export interface Subject {
  readonly ids: readonly string[];
  readonly from: number;
  readonly to: number;
  /** "النگو", "گوشواره": a piece of gold, of which only the weight is known. */
  readonly isJewel: boolean;
  /** "سکه‌هامون", "زمینمون". */
  readonly isOurs: boolean;
  /** "سرویس طلا" is what they save for, unless it was bought. */
  readonly isOfGoal: boolean;
  /** "سکه", without its kind. */
  readonly isAnyCoin: boolean;
  /** "خونه" alone may be any. */
  readonly isVague: boolean;
}

const jewels = 'النگو انگشتر گوشواره دستبند گردنبند زنجیر حلقه آویز سینه‌ریز زیورآلات جواهر جواهرات نیم‌ست تک‌پوش';
/** The longest first. */
const traded = [
  ['coin_quarter', 'ربع_سکه سکه_ربع ربعسکه ربع ربعی ربع_ليرة'],
  ['coin_half', 'نیم_سکه سکه_نیم نیمسکه'],
  ['coin_emami', 'سکه_تمام_بهارآزادی سکه_بهارآزادی تمام_بهارآزادی بهارآزادی سکه_تمام تمام_سکه سکه_امامی امامی سکه'],
  ['gold_18k', 'طلای_آبشده طلای_آب_شده طلای_18_عیار طلای_18 18_عیار طلا آبشده مظنه'],
  ['gold_18k', jewels],
] as const;

const idOf = (code: string) => assets.find((asset) => asset.code === code)!.id;
const phrases = traded
  .flatMap(([code, said]) =>
    said.split(' ').map((text) => ({
      id: idOf(code),
      isJewel: said === jewels,
      words: text.replaceAll('\u200c', '').split('_').map(spelled),
    })),
  )
  .toSorted((one, other) => other.words.length - one.words.length);

/** "ذهبت" went somewhere. */
const isArabicDeed = (word: string) => arabicVerb(word) !== undefined && !/^(?:ال)?ذهب$/.test(word);

/** "ذهبنا كله كم يساوي" is our gold, and "ذهبنا إلى المطعم" a walk. */
const isOurGold = (said: readonly string[], at: number) =>
  said[at] === 'ذهبنا' && said.some((word) => /^(?:یساوی|یسوی|قیمته|غرام|کله)$/.test(word));

/** "ماشین همسایه" is none of theirs, and "باغ بابام" is. */
const isOfStranger = /^(?:اقای|آقای|همسایه|همسایمون|همکار|همکارم|دوستم|رفیقم|رییسم|رئیسم)$/;

const unlisted = new Set(['پارسیان', 'گرمی', 'یادبود', 'کادویی', 'شکلاتی'].map(spelled));
/** The market has no price for them: they are gold, and known by their weight. */
export const isUnlisted = (said: readonly string[], at: number) =>
  /^سکه/.test(said[at]!) && unlisted.has(said[at + 1] ?? '');

/** "ماشین اسباب‌بازی", "ماشین کنترلی", "ماشین اصلاح" */
const unlike =
  /^(?:اسباب|کنترلی|شارژی|پلاستیکی|عروسک|کوکی|فلزی|ماکت|لباسشویی|ظرفشویی|اصلاح|حساب$|چمن|ریش|مو$|لعبه|toy)/;

const ours = /^(?!تمام$)..+?(?:مون|مونو|مان|مانو|هام|هامو|ام|امو)$/;
const plural = /^سکه?ها|^سکه‌?ها/;
const isFullCoin = new Set(['تا', 'دونه', 'دانه', 'عدد', 'اون', 'یه', 'یک'].map(spelled));
/** Of "قسط ماشین" and "بیمه ماشین" the car is not what is spoken of. */
const ofOthers = new Set(
  'قسط اقساط وام بیمه اجاره بنزین تعمیر تعمیرات سرویس کارواش روغن لنت باتری صندلی شیشه موتور کولر لاستیک جریمه عوارض پارکینگ شارژ قبض برق آب گاز اینترنت وسایل لوازم کرایه هدف یادآوری سهام سهم'
    .split(' ')
    .map(spelled),
);
/** "خرج خانه" is an account. */
const ofAccounts = new Set(['خرج', 'خرجی', 'مصروف', 'مصاريف', 'حساب', 'کارت', 'بطاقة', 'ب'].map(spelled));
/** They tell nobody which car or garden it is. */
const vague = new Set(['خانواده', 'پدری', 'مادری', 'ما', 'من', 'خودمون'].map(spelled));
const homes = new Set(['خانه', 'آپارتمان', 'ملک'].map((word) => sameWord(spelled(word))));
const estates = new Set(['املاک', 'ملکا', 'ملکها', 'ملکامون', 'ملکهامون'].map(spelled));

const titled = (title: string) => wordsOf(title).map(({ word }) => sameWord(word));

/** What the household itself gave a name. */
function ownNames({ recordsOf }: Basis) {
  const properties = recordsOf('property', Property);
  const [flat, ...flats] = properties.filter(({ propertyType }) => propertyType === 'apartment');
  const all = [
    ...properties.map(({ id, title, propertyType }) => ({ id, words: titled(title || propertyType) })),
    ...recordsOf('daraei-type', AssetType).map(({ id, name }) => ({ id, words: titled(name) })),
  ];
  return { all, properties, home: flat && flats.length === 0 ? flat.id : undefined };
}

const isGathered = /^(?:جور|جمع|مونده|مانده|تکمیل|کامل)/;

export function subjectsIn(basis: Basis, { words, pieces, amounts, counts, unknown }: Reading): readonly Subject[] {
  const said = words.map(({ word }) => word);
  const names = ownNames(basis);
  const found: Subject[] = [];
  const isAmount = (at: number) => amounts.some(({ rials, from, to }) => rials !== null && at >= from && at < to);
  // "لاستیک خریدم دو حلقه": two of them, and no rings.
  const isMeasure = (at: number) =>
    unknown.length > 0 && counts.some(({ unit, from, to }) => unit !== '' && at > from && at < to);
  const isSeller = (at: number) =>
    said[at] === 'طلا' && /^فروش/.test(said[at + 1] ?? '') && words[at + 1]!.from === words[at]!.to;
  const isPartOf = (at: number) => unknown.some((one) => one === words[at - 1]) && !verbOf(said[at - 1]!);
  const goalsAt = (at: number) =>
    pieces.flatMap(({ from, to, parts }) =>
      at >= from && at < to ? parts.flatMap(({ kind, id }) => (kind === 'goal' ? id : [])) : [],
    );
  const isOfGoal = (at: number) =>
    said[at - 1] === 'سرویس' ||
    // "طلای نرگس چند گرمش جور شده" is the set that she is to have.
    (said.some((word) => isGathered.test(word)) &&
      isGivenName(said[at + 1] ?? '') &&
      goalsAt(at).some((id) => goalsAt(at + 1).includes(id))) ||
    said.some((word) => word.endsWith('طقم')) ||
    pieces.some(
      ({ from, to, named }) => at >= from && at < to && to - from > 1 && named.some(({ kind }) => kind === 'goal'),
    );
  for (let at = 0; at < said.length; at++) {
    const word = said[at]!;
    // A "طلافروش" is somebody.
    if (
      isAmount(at) ||
      isMeasure(at) ||
      /فروش/.test(word) ||
      isSeller(at) ||
      (isArabicDeed(word) && !isOurGold(said, at))
    )
      continue;
    const forms = new Set(meaningsOf(word));
    const place = (ids: readonly string[], length = 1, isJewel = false, isVague = false) => {
      const isOurs = ours.test(said[at + length - 1]!) || isOurGold(said, at) || /^طلاها/.test(word);
      const isAnyCoin = length === 1 && /^سکه/.test(word);
      found.push({ ids, from: at, to: at + length, isJewel, isOurs, isVague, isAnyCoin, isOfGoal: isOfGoal(at) });
      at += length - 1;
    };
    if (isUnlisted(said, at)) {
      place([idOf('gold_18k')], 2);
      continue;
    }
    const phrase = phrases.find(({ words: own }) =>
      own.every((one, index) => said[at + index] === one || meaningsOf(said[at + index] ?? '').includes(one)),
    );
    const isPart = phrase?.words.length === 1 && (isQuarterOf(word, said[at + 1]) || isQuarterMore(said, at));
    if (phrase && !isPart && !(phrase.words[0] === 'ربع' && said[at + 1] === 'ساعت')) {
      // "سکه‌هامون" are those of all kinds.
      const coins =
        plural.test(word) && phrase.words.length === 1 ? allOwned(basis).filter(({ unit }) => unit === 'coin') : [];
      place(coins.length > 0 ? coins.map(({ id }) => id) : [phrase.id], phrase.words.length, phrase.isJewel);
      continue;
    }
    if (word === 'تمام' && isFullCoin.has(said[at - 1] ?? '') && !verbOf(said[at + 1] ?? '')) {
      place([idOf('coin_emami')]);
      continue;
    }
    if (/^(?:ال)?ذهب$|^gold$/.test(word) || isOurGold(said, at)) {
      place([idOf('gold_18k')]);
      continue;
    }
    const piece = pieces.find(({ from, named }) => from === at && named.some(({ kind }) => kind === 'asset'));
    const foreign = amounts.find(({ rials, to }) => rials === null && to === at + 1);
    if (forms.has('دلار') || word === '$') {
      place([idOf('usd_market')]);
      continue;
    }
    if (forms.has('یورو')) {
      place([idOf('eur_market')]);
      continue;
    }
    if (piece && !foreign) {
      place(
        piece.named.filter(({ kind }) => kind === 'asset').map(({ id }) => id),
        piece.to - piece.from,
      );
      continue;
    }
    if (forms.has('صندوق')) {
      const funds = allOwned(basis).filter(({ category }) => category === 'sandogh' || category === 'daramad_sabet');
      if (funds.length === 1) place([funds[0]!.id]);
      continue;
    }
    if (estates.has(word)) {
      place(names.properties.map(({ id }) => id));
      continue;
    }
    const own = names.all.filter(({ words: title }) => title.some((one) => !vague.has(one) && forms.has(one)));
    const [first] = own;
    // "قسط ماشین" speaks of a loan, "اجاره فردیس" still of the flat there.
    if (ofOthers.has(said[at - 1] ?? '') && !(first && own.length === 1 && forms.has(first.words[1] ?? ''))) continue;
    // "ضبط ماشین" is no car.
    if (isOfStranger.test(said[at + 1] ?? '') || (forms.has('خودرو') && unlike.test(said[at + 1] ?? ''))) continue;
    if (isPartOf(at) && forms.has(first?.words[0] ?? '')) continue;
    if (first && own.length === 1) {
      const next = at + 1 < said.length && first.words.some((one) => meaningsOf(said[at + 1]!).includes(one));
      place([first.id], next ? 2 : 1);
    } else if (
      names.home &&
      !word.endsWith('ش') &&
      !ofAccounts.has(said[at - 1] ?? '') &&
      [...forms].some((form) => homes.has(form))
    )
      place([names.home], 1, false, true);
  }
  // "مظنه سکه" is the price of the coin, "مظنه" alone that of gold.
  const others = found.filter(({ from }) => said[from] !== 'مظنه');
  return others.length > 0 ? others : found;
}
