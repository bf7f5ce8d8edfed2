// "دلار از ۱۶۰ رد شد؟": whether a price is above or below what somebody names.
import { AssetType } from '#core/model/records/asset-type.ts';
import { tradedName } from '#core/model/traded-names.ts';
import { quoteOf } from '#server/features/market/prices.ts';
import { findType, sentType } from '#server/features/market/types.ts';
import type { Question } from '../question.ts';
import type { SpokenCount } from '../reading.ts';
import type { Answer } from '../tool.ts';
import type { SpokenAmount } from '../words/amounts.ts';

/**
 * Tells whether an asset's current price is on the side of a figure that somebody asks about.
 * `priceReached` finds one figure and one asset and fetches the quote, and `levelOf` turns the
 * figure into rials by its nearness to that price. A sentence that does not hold such a pair is
 * left unanswered.
 */
const tomanRials = 10;
/** "۱۶۰" are thousands for a dollar and millions for a coin: what lies nearest to the price is meant. */
const scales = [1, 1e3, 1e6].map((scale) => scale * tomanRials);

/** As somebody says it of such a price, in rials. */
export function levelOf(figure: SpokenAmount | SpokenCount, price: number): number | undefined {
  // Distance is a ratio, so a tenth of the price is as far off as ten times it. At 1,650,000
  // rials, "160" could be 1,600, 1,600,000 or 1,600,000,000, and the middle one wins.
  const awayFrom = (rials: number) => Math.abs(Math.log(rials / price));
  const said = 'value' in figure ? scales.map((scale) => figure.value * scale) : [figure.rials ?? 0, ...figure.unclear];
  return said.filter((rials) => rials > 0).sort((a, b) => awayFrom(a) - awayFrom(b))[0];
}

export function priceReached(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, now, db, owner, language } = basis;
  // A bare 1 is dropped, and so is a count with a unit.
  const figures = [...reading.amounts, ...reading.counts.filter(({ unit, value }) => unit === '' && value > 1)];
  const [figure, ...others] = figures;
  // "۲ امامی الان چند"
  const isOfPieces = figure && 'value' in figure && question.pieces.some(({ from }) => from === figure.to);
  const [asset, ...more] = figure ? question.allNamed('asset') : [];
  const type = asset && findType(db, owner, asset.id);
  const price = Number(type ? (quoteOf(type.pricing, now).currentPrice ?? 0) : 0);
  // A missing quote counts as price 0 and ends here, before `levelOf` would divide by it.
  if (!figure || isOfPieces || !type || !price || others.length + more.length > 0) return;
  const level = levelOf(figure, price);
  if (!level) return;
  question.takeAll();
  // A price equal to the level counts as reached, but not as below it.
  const isReached = question.has('below', 'less') ? price < level : price >= level;
  const name = tradedName(AssetType.read(sentType(type)).name, language);
  const sum = money.ofRials(price);
  return {
    text: isReached
      ? t(`بله. قیمت ${name} الان ${sum} است.`, `Yes. ${name} is at ${sum} now.`, `نعم. سعر ${name} الآن ${sum}.`)
      : t(`نه. قیمت ${name} الان ${sum} است.`, `No. ${name} is at ${sum} now.`, `لا. سعر ${name} الآن ${sum}.`),
    links: [{ title: t('نمای بازار', 'Market view', 'عرض السوق'), route: '/app/price-board' }],
  };
}
