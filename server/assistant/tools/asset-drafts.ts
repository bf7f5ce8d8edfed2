// The purchase or sale of an asset: how much of it, and for how much.
import { quantityText } from '#core/model/assets/quantity.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import { findType, sentType } from '#server/features/market/types.ts';
import type { Question } from '../question.ts';
import { type Answer, tool } from '../tool.ts';
import { field, inForeignMoney, momentOf, preparing, sure } from './proposing.ts';

const gram = /^(?:گرم|گرمی|g|grams?|غرام|غراما|غرامات)$/iu;
const piece = /^(?:تا|عدد|دونه|دانه|سهم|واحد|سکه|coins?|pieces?|shares?|قطعه|قطع|)$/iu;

const one = new Set(['یه', 'یک', 'a', 'one']);
const each = new Set(['گرمی', 'دونهای', 'دانهای', 'هرگرم', 'عددی', 'each', 'per']);

function trade(question: Question, isSale: boolean): Answer | undefined {
  const { basis, amounts, counts, reading } = question;
  const { t, money, language, db, owner } = basis;
  const found = findType(db, owner, question.named('asset')?.id ?? '');
  const at = momentOf(question);
  if (!found || !at || amounts.length > 1) return;
  const [price] = amounts;
  if (price === null) return inForeignMoney(basis);
  const { id, name, unit } = AssetType.read(sentType(found));
  const isByWeight = unit === 'gram';
  const isSingle = reading.words.some(({ word }) => one.has(word));
  const [{ value: count, unit: what } = { value: isSingle && !isByWeight ? 1 : 0, unit: '' }] = counts;
  // "گرمی ۱۱ میلیون" is the price of each.
  const isEach = reading.words.some(({ word }) => each.has(word));
  const paid = price && isEach ? price * count : price;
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
  const quantity = quantityText(count, { unit: unit ?? '', decimals: 4 }, language);
  return sure(basis, {
    type: isSale ? 'create_asset_sale' : 'create_asset',
    summary: name,
    payload: {
      ...{ assetTypeId: id, quantity: count, ...(paid && { totalPrice: paid }), dateIso: at.toISOString() },
      headline: `${quantity} ${name}`,
    },
    fields: [
      ...field(
        isSale ? t('قیمت فروش', 'Sold for', 'سعر البيع') : t('قیمت خرید', 'Paid', 'سعر الشراء'),
        paid && money.ofRials(paid),
      ),
      ...field(t('روز', 'Day', 'اليوم'), formatJalaliDateLong(at, language)),
    ],
  });
}

export const assetDrafts = {
  draft_asset: tool(preparing, ['draft_asset'], (question) => trade(question, false), { drafts: true }),
  draft_asset_sale: tool(preparing, ['list_assets'], (question) => trade(question, true), { drafts: true }),
};
