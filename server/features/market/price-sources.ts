// Where prices of asset types come from, and what a type has to say to each source. All of them read the same made-up market.

import { numberOrNull, textOf } from '#core/model/json.ts';
import type { Texts, TextTriple } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';
import { hasSource, manualSource, type OfficeAssetType } from '#core/model/records/office-asset-type.ts';
import { type Asset, shippedAssets } from './assets.ts';
import type { PriceRule } from './price-rules.ts';

interface Field {
  readonly key: string;
  readonly type: 'string' | 'number' | 'select';
  readonly label: TextTriple;
  readonly description?: TextTriple;
  readonly required?: true;
  readonly placeholder?: string;
  readonly default?: string;
  readonly options?: readonly { readonly key: string; readonly value: string }[];
}

interface Source {
  readonly name: string;
  readonly title: TextTriple;
  readonly description: TextTriple;
  readonly fields: readonly Field[];
  /** Whether the type stands there as the app comes. */
  readonly lists: (asset: Asset) => boolean;
  /** Under which of its fields it names the course, and what belongs behind that. */
  readonly key: string;
  readonly ending?: string;
}

const factor: Field = {
  key: 'factor',
  type: 'number',
  label: ['ضریب', 'Factor', 'المعامل'],
  description: [
    'قیمت منبع در این عدد ضرب می‌شود؛ مثلاً ۴٫۳۳ برای مثقال از روی گرم.',
    'The source’s price is multiplied by this, such as 4.33 for a mesghal priced by the gram.',
    'يُضرب سعر المصدر في هذا الرقم، مثل 4.33 للمثقال من سعر الغرام.',
  ],
  default: '1',
};

const slug = (placeholder: string): Field => ({
  key: 'slug',
  type: 'string',
  label: ['نام در منبع', 'Name at the source', 'الاسم في المصدر'],
  required: true,
  placeholder,
});

const ofCoins = '_nobitex';
const isCoin = ({ code }: Asset) => code.endsWith(ofCoins);
const isTradedPaper = ({ category }: Asset) => ['sahm', 'sandogh', 'daramad_sabet'].includes(category);

const sources: readonly Source[] = [
  {
    name: 'tgju',
    title: ['طلا، سکه و ارز', 'Gold, coins and currencies', 'الذهب والمسكوكات والعملات'],
    description: ['قیمت بازار تهران', 'Prices of the market in Tehran', 'أسعار سوق طهران'],
    fields: [slug('gold_18k'), factor],
    lists: (asset) => !isCoin(asset) && !isTradedPaper(asset),
    key: 'slug',
  },
  {
    name: 'nobitex',
    title: ['ارزهای دیجیتال', 'Digital coins', 'العملات الرقمية'],
    description: ['قیمت لحظه‌ای معامله‌ها', 'Prices of the latest trades', 'أسعار أحدث الصفقات'],
    fields: [
      {
        key: 'symbol',
        type: 'select',
        label: ['نماد', 'Symbol', 'الرمز'],
        required: true,
        options: shippedAssets
          .filter(isCoin)
          .map(({ code, symbol }) => ({ key: code.replace(ofCoins, ''), value: symbol })),
      },
      factor,
    ],
    lists: isCoin,
    key: 'symbol',
    ending: ofCoins,
  },
  {
    name: 'bourse',
    title: ['بورس', 'Stock exchange', 'البورصة'],
    description: ['سهام و صندوق‌ها', 'Shares and funds', 'الأسهم والصناديق'],
    fields: [slug('steel_share'), factor],
    lists: isTradedPaper,
    key: 'slug',
  },
];

/** As the office's form is told them. */
export const sourcesIn = (t: Texts): readonly Doc[] => [
  {
    name: manualSource,
    title: t('دستی', 'Manual', 'يدوي'),
    description: t('همکاران قیمت را می‌نویسند', 'Staff write the price down', 'يكتب الفريق السعر'),
    supportsAutoFetch: false,
    configFields: [],
  },
  ...sources.map(({ name, title, description, fields }) => ({
    name,
    title: t(...title),
    description: t(...description),
    supportsAutoFetch: true,
    configFields: fields.map((field) => ({
      ...field,
      label: t(...field.label),
      description: field.description && t(...field.description),
    })),
  })),
];

/** What an asset that comes with the app says to its source. */
export function usualSource(asset: Asset): Pick<OfficeAssetType, 'fetcherProvider' | 'fetcherConfig'> {
  const { name, key, ending = '' } = sources.find(({ lists }) => lists(asset))!;
  return { fetcherProvider: name, fetcherConfig: { [key]: asset.code.replace(ending, '') } };
}

/**
 * Null for what has no source; one that nobody knows says nothing. A type that is switched off follows its source all the
 * same: whoever owns it still goes by its price.
 */
export function sourceOf(type: OfficeAssetType): PriceRule['source'] {
  if (!hasSource(type)) return null;
  const { fetcherProvider, fetcherConfig } = type;
  const source = sources.find(({ name }) => name === fetcherProvider);
  const code = source ? textOf(fetcherConfig[source.key]).trim() + (source.ending ?? '') : '';
  return { code, factor: numberOrNull(fetcherConfig.factor) || 1 };
}
