// The purchase or sale of an asset: how much of it, and for how much.
import { quantityText } from '#core/model/assets/quantity.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { memberOf } from '#core/model/json.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import { assets } from '#server/features/market/assets.ts';
import { findType, sentType } from '#server/features/market/types.ts';
import { sameWord } from '../lexicon/same-words.ts';
import { isUnlisted } from '../owning/subjects.ts';
import type { Question } from '../question.ts';
import { isAccount, type SpokenCount } from '../reading.ts';
import { type Answer, tool } from '../tool.ts';
import { isLatin } from '../words/consonants.ts';
import { field, inForeignMoney, momentOf, preparing, sure } from './proposing.ts';

/**
 * Must match the whole unit word and has no empty branch, so a bare number never counts as grams.
 */
const gram = /^(?:گرم|گرمی|g|grams?|غرام|غراما|غرامات)$/iu;
/**
 * The empty alternative at the end lets a count without a unit through: "3" of a coin means three
 * pieces.
 */
const piece = /^(?:تا|عدد|دونه|دانه|سهم|واحد|سکه|coins?|pieces?|shares?|قطعه|قطع|)$/iu;

/**
 * Words that stand for a quantity of one where no count was read.
 */
const one = new Set(['یه', 'یک', 'یکی', 'a', 'one']);
/**
 * Any of these words makes the price that of a single gram or piece, to be multiplied by the
 * count.
 */
const each = new Set(['گرمی', 'دونهای', 'دانهای', 'هرگرم', 'عددی', 'each', 'per']);

/** "۱۰۰ دلار خریدم": money that is bought itself. */
const bought: Readonly<Record<string, string>> = { دلار: 'usd_market', یورو: 'eur_market' };

/**
 * Turns an amount in foreign money into a count of an asset: "100 dollars" becomes the dollar's
 * asset id with the value 100 and no unit, which passes as pieces. Undefined when no amount lacks
 * rials, or when its currency is not in the table above.
 */
function foreignOf({ reading }: Question): { readonly id: string; readonly count: SpokenCount } | undefined {
  const said = reading.amounts.find(({ rials }) => rials === null);
  // The end of an amount is exclusive, so its last word, the currency, stands at to - 1.
  const code = said && memberOf<string>(bought, sameWord(reading.words[said.to - 1]!.word));
  const id = assets.find((asset) => asset.code === code)?.id;
  return said && id ? { id, count: { value: said.figure, unit: '', from: said.from, to: said.to } } : undefined;
}

/** In rials: a million toman. */
const million = 10_000_000;
/** So near to the price of today, it is one. */
const likely = 0.4;

/**
 * Reads the asset, day, price, account and count in turn, then proposes a draft. Undefined leaves
 * the question unanswered; a missing or unfitting quantity is asked for instead.
 */
function trade(question: Question, isSale: boolean): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, language, db, owner } = basis;
  const words = reading.words.map(({ word }) => word);
  // Comes before anything is taken from the question, so giving up here leaves it untouched.
  if (words.some((_, at) => isUnlisted(words, at))) return;
  const foreign = foreignOf(question);
  // Foreign money that is bought goes before an asset that is named.
  const found = findType(db, owner, foreign?.id ?? question.named('asset')?.id ?? '');
  const at = momentOf(question);
  // With "100 dollars for 9 million" the dollars are the goods, so only the amount in rials is
  // left as the price. Without such goods a foreign amount stays in the list and is turned down
  // further on.
  const prices = reading.amounts.map(question.take).filter(({ rials }) => !foreign || rials !== null);
  if (!found || !at || prices.length > 1) return;
  // "یه انگشتر طلا" is no gold by weight.
  const asset = reading.pieces.find(({ named }) => named.some(({ kind }) => kind === 'asset'));
  // The word before the asset, and in Latin script also the one after it. If either is unknown,
  // and there is a price but no count, the thing may be something other than the listed asset.
  const beside = asset && [reading.words[asset.from - 1], isLatin(asset.said) ? reading.words[asset.to] : undefined];
  if (
    beside?.some((word) => word && reading.unknown.includes(word)) &&
    prices.length > 0 &&
    question.counts.length === 0
  )
    return;
  // "Narges sold 3 grams": who of the household did it.
  for (const one of question.pieces)
    if (one !== asset && one.named.length === 0 && one.parts.some(({ kind }) => kind === 'account')) question.take(one);
  const account = reading.pieces.find((one) => one !== asset && isAccount(reading, one));
  if (account) question.take(account);
  // An account that is named outright comes before one that is only part of what was said;
  // undefined when there is neither.
  const [from] = account ? [...account.named, ...account.parts].filter(({ kind }) => kind === 'account') : [];
  // Without a price no balance moves: then a note keeps where the money went or came from.
  const noteOf = () =>
    from &&
    (isSale
      ? t(`واریز به ${from.name}`, `Paid into ${from.name}`, `أودع في ${from.name}`)
      : t(`پرداخت از ${from.name}`, `Paid from ${from.name}`, `دُفع من ${from.name}`));
  // "از بازار" tells nothing of it.
  for (const word of reading.unknown) question.take(word);
  // "دو تا ربع سکه کادو گرفتیم"
  for (const given of reading.pieces) if (/^(?:کادو|هدیه|عیدی)/.test(given.said)) question.take(given);
  // Only reached when the goods are not foreign money themselves, since those amounts were
  // filtered out above.
  if (prices[0]?.rials === null) return inForeignMoney(basis);
  const { id, name, unit, currentPrice } = AssetType.read(sentType(found));
  const isByWeight = unit === 'gram';
  const worth = Number(currentPrice);
  // The distance is a logarithm, so it is the same upwards and downwards: 0.4 allows a factor of
  // about 1.49 either way. At 400 million rials today, anything from about 268 to 597 million is
  // near. Without a price of today nothing is near.
  const isNear = (rials: number, number = 1) => worth > 0 && Math.abs(Math.log(rials / (worth * number))) < likely;
  // "ربع‌سکه خریدم ۴۴" tells its price, in millions.
  const isPrice = ({ value, unit: of }: SpokenCount) => of === '' && prices.length === 0 && isNear(value * million);
  const told = foreign ? [foreign.count] : question.counts;
  // A coin at 400 million rials and a bare 44: 44 × 10,000,000 is 440 million, which is near, so
  // 44 leaves the counts and becomes the price.
  const counts = told.filter((one) => !isPrice(one));
  const short = told.find(isPrice);
  const [said] = prices;
  // "۴۴ تومن" are thousands or millions: what it costs today tells.
  const price = short
    ? short.value * million
    : (said?.unclear.find((rials) => isNear(rials, counts[0]?.value)) ?? said?.rials ?? undefined);
  // Measured against one piece or gram, whatever count was said.
  const isPriceOfOne = price !== undefined && isNear(price);
  const isSingle = isPriceOfOne || reading.words.some(({ word }) => one.has(word));
  // Without a count, a single piece is 1. Grams are never assumed: they get 0, which leads to the
  // question below.
  const [{ value: count, unit: what } = { value: isSingle && !isByWeight ? 1 : 0, unit: '' }] = counts;
  // "گرمی ۱۱ میلیون" is the price of each.
  const isEach = (count > 1 && isPriceOfOne) || reading.words.some(({ word }) => each.has(word));
  // Five grams at 110 million rials each make 550 million. A price for the whole stays as it is.
  const paid = price && isEach ? price * count : price;
  // The unit has to fit the asset: grams for what is sold by weight, pieces for the rest.
  if (!count || !(isByWeight ? gram : piece).test(what)) {
    return {
      text: t(
        `مقدارش را هم بگو، مثلاً «۲ ${isByWeight ? 'گرم' : 'عدد'} ${name} ${isSale ? 'فروختم' : 'خریدم'}».`,
        `Say how much it was, such as “I ${isSale ? 'sold' : 'bought'} 2 ${isByWeight ? 'grams' : 'pieces'} of ${name}”.`,
        `قل الكمية أيضًا، مثل «${isSale ? 'بعت' : 'اشتريت'} ٢ ${isByWeight ? 'غرام' : 'قطعة'} ${name}».`,
      ),
      isAsking: true,
    };
  }
  // This text is for people to read; the payload carries the count itself as a number.
  const quantity = quantityText(count, { unit: unit ?? '', decimals: 4 }, language);
  // The account goes into the draft once: as its id when there is a price, otherwise as this note.
  const note = paid ? undefined : noteOf();
  return sure(basis, {
    type: isSale ? 'create_asset_sale' : 'create_asset',
    summary: name,
    payload: {
      ...{ assetTypeId: id, quantity: count, ...(paid && { totalPrice: paid }), dateIso: at.toISOString() },
      headline: `${quantity} ${name}`,
      ...(paid && from && { accountId: from.id }),
      ...(note && { description: note }),
    },
    fields: [
      ...field(t('مقدار', 'Quantity', 'الكمية'), quantity),
      ...field(
        isSale ? t('قیمت فروش', 'Sold for', 'سعر البيع') : t('قیمت خرید', 'Paid', 'سعر الشراء'),
        paid && money.ofRials(paid),
      ),
      ...field(t('حساب', 'Account', 'الحساب'), paid ? from?.name : undefined),
      ...field(t('توضیح', 'Note', 'ملاحظة'), note),
      ...field(t('روز', 'Day', 'اليوم'), formatJalaliDateLong(at, language)),
    ],
  });
}

export const assetDrafts = {
  draft_asset: tool(preparing, ['draft_asset'], (question) => trade(question, false), { drafts: true }),
  draft_asset_sale: tool(preparing, ['list_assets'], (question) => trade(question, true), { drafts: true }),
};
