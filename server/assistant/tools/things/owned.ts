// Of a land, a flat, the car, gold or dollars: which one is meant, when it was bought and what it cost.
import type { Holding } from '#core/model/assets/holdings.ts';
import { quantityText, unitLabel } from '#core/model/assets/quantity.ts';
import { formatNumber, formatPercent } from '#core/model/format.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import { costOf, hasEstimate, profitOf, worthOf } from '#core/model/property-worth.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import { Property } from '#core/model/records/property.ts';
import { tradedName } from '#core/model/traded-names.ts';
import { belongings } from '#server/features/market/portfolio.ts';
import { findType, sentType } from '#server/features/market/types.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { endIn } from '../../owning/letting.ts';
import type { Question } from '../../question.ts';
import type { Saying } from './asked.ts';
import { ownedThing } from './owned-facts.ts';
import { type Fact, type Found, namedHere, saidWith, type Thing } from './thing.ts';

/**
 * Builds the Thing for one property from its record. Prices are shown in the property's own
 * currency and the profit in rials; a value that can't be told is handed on as null or undefined,
 * so a fact's function may return undefined instead of a sentence.
 */
function ofProperty(basis: Basis, one: Property): Thing {
  const { t, money, language } = basis;
  // An amount that reads as zero or less becomes null, so a price nobody filled in is never shown
  // as a price of 0.
  const own = (amount: number | string) =>
    readAmount(String(amount)) > 0 ? money.own(String(amount), one.currencyId) : null;
  // Undefined is kept apart from 0: it becomes a null profit below, while a profit of exactly 0 is
  // still converted to rials and shown.
  const gain = profitOf(one);
  const area = formatNumber(readAmount(one.area), { language });
  // `||` and not `??`, so that an empty title also gives way to the property type.
  const title = one.title || one.propertyType;
  return ownedThing(basis, {
    title,
    route: `/app/property/${encodeURIComponent(one.id)}`,
    cost: own(costOf(one)),
    worth: hasEstimate(one) ? own(worthOf(one)) : null,
    profit: gain === undefined ? null : money.ofRials(basis.rates.inRials(gain, one.currencyId) ?? 0, { signed: true }),
    unit: t('متر', 'square metre', 'متر'),
    unitCost: own(one.buyPricePerMeter),
    unitWorth: own(one.estimatedPricePerMeter),
    isTraded: false,
    others: [
      [
        'area',
        () =>
          t(`«${title}» ${area} متر است.`, `“${title}” has ${area} square metres.`, `مساحة «${title}» ${area} مترًا.`),
      ],
      [
        'bought/got when !sum',
        () =>
          t(
            `تاریخ خرید «${title}» ثبت نشده است.`,
            `Nobody recorded when “${title}” was bought.`,
            `لم يُسجَّل تاريخ شراء «${title}».`,
          ),
      ],
      [
        'contract ?when ?ends ?list ?sum ?account',
        () => endIn(basis, title, one.description) ?? one.description ?? undefined,
      ],
      [
        'age',
        () => {
          // A missing year stays falsy, so the fact returns undefined rather than a sentence with
          // a gap where the year belongs.
          const year = one.yearBuilt && t(`${one.yearBuilt}`, `${one.yearBuilt}`, `${one.yearBuilt}`);
          return year
            ? t(`«${title}» ساخت سال ${year} است.`, `“${title}” was built in ${year}.`, `بُني «${title}» سنة ${year}.`)
            : undefined;
        },
      ],
    ],
  });
}

/**
 * Builds the Thing for one holding. The quantity must be above zero, because the unit price is the
 * value divided by it; findOwned filters for that before it calls. isMore only changes the key of
 * the price fact, and isNow is what reaches ownedThing as its own isMore.
 */
function ofHolding(basis: Basis, holding: Holding, isNow: boolean, isMore: boolean): Thing {
  const { t, money, language, db, owner } = basis;
  const found = findType(db, owner, holding.typeId);
  // A type that isn't found is read from an empty object, so the lines below can work with one
  // record and need defaults only for its fields.
  const type = AssetType.read(found ? sentType(found) : {});
  const title = tradedName(type.name, language);
  // A car, a type without pricing and a type that wasn't found all count as not traded. They get
  // no price, no breakdown of the cost and neither of the two facts on quantity and price.
  const isOwn = type.category === 'khodro' || !found?.pricing;
  const isFund = funds.has(type.category);
  const { lots, quantity, cost, profit, profitPercent, averageCost } = holding;
  // Lots without a purchase date can't answer when something was bought, so they are left out
  // here, though they still count in lots.length further down.
  const dated = lots.filter(({ purchase }) => purchase.tarikhKharid);
  // The first dated lot is told as the latest purchase, which relies on the lots coming newest
  // first. With another order the sentences on the last purchase would name the wrong day and
  // price.
  const [last] = dated;
  const unit = unitLabel(type.unit ?? '', language).toLowerCase();
  // The assertion holds because dayOf is only called with `last`, and that comes from the lots
  // filtered for a date.
  const dayOf = ({ purchase }: (typeof lots)[number]) => formatJalaliDateLong(purchase.tarikhKharid!, language);
  // A lot of 4 that cost 200 gives 50 a unit. An unknown cost stays null and isn't taken for a
  // free purchase.
  const unitCostOf = (lot: (typeof lots)[number]) =>
    lot.cost === null ? null : money.ofRials(lot.cost / lot.quantity);
  const lastUnitCost = last ? unitCostOf(last) : null;
  // The sign stands on the amount alone and the percentage is made absolute: a profit of -300 at
  // -12 percent shows the loss once, followed by a plain 12 percent. Only a null profit leaves the
  // whole text out; 0 is told.
  const gained =
    profit === null
      ? null
      : `${money.ofRials(profit, { signed: true })} (${formatPercent(Math.abs(profitPercent ?? 0), language)})`;
  // The unit price is derived from the holding itself: a value of 900 for 3 units gives 300 each.
  const [held, each] = [
    quantityText(quantity, { unit: type.unit ?? '', decimals: 3 }, language),
    money.ofRials(holding.value / quantity),
  ];
  const priced: Fact = [
    `own/howMany${isMore ? '/count/total ?count ?total' : ' price'} ?price ?howMany ?own ?sum !bought !when`,
    () =>
      t(
        `${held} «${title}» داری، هر ${unit} ${each}؛ روی هم ${money.ofRials(holding.value)}.`,
        `You hold ${held} of “${title}” at ${each} a ${unit}, ${money.ofRials(holding.value)} altogether.`,
        `لديك ${held} من «${title}»، سعر كل ${unit} ${each}؛ إجمالًا ${money.ofRials(holding.value)}.`,
      ),
  ];
  // The same function under a second key, so both ways of asking get exactly the same sentence.
  const weighed: Fact = ['amount/saved !own ?sum !bought !sold !paid !when', priced[1]];
  // Without a dated lot there is nothing to say of the last purchase. The test also narrows `last`
  // for the functions inside, which run later and use it without checking again.
  const ofLast: readonly Fact[] =
    last === undefined
      ? []
      : [
          [
            'perUnit bought/got/paid last ?sum ?price ?when',
            () =>
              lastUnitCost === null
                ? undefined
                : t(
                    `آخرین بار، ${dayOf(last)}، «${title}» را هر ${unit} ${lastUnitCost} خریدی.`,
                    `You last bought “${title}” on ${dayOf(last)}, at ${lastUnitCost} a ${unit}.`,
                    `آخر مرة، في ${dayOf(last)}، اشتريت «${title}» بسعر ${lastUnitCost} لكل ${unit}.`,
                  ),
          ],
          [
            'bought/got when/last ?sum ?last ?when ?price',
            () => {
              const part = quantityText(last.quantity, { unit: type.unit ?? '', decimals: 3 }, language);
              const sum = last.cost === null ? '' : `: ${money.ofRials(last.cost)}`;
              // A single lot is the whole purchase, so its quantity is left out. As undated lots
              // count here, one dated and one undated lot already lead to the wording for the last
              // of several.
              return lots.length === 1
                ? t(
                    `«${title}» را ${dayOf(last)} خریدی${sum}.`,
                    `You bought “${title}” on ${dayOf(last)}${sum}.`,
                    `اشتريت «${title}» في ${dayOf(last)}${sum}.`,
                  )
                : t(
                    `آخرین بار ${dayOf(last)} «${title}» خریدی، ${part}${sum}.`,
                    `You last bought “${title}” on ${dayOf(last)}, ${part}${sum}.`,
                    `آخر مرة اشتريت فيها «${title}» كانت ${dayOf(last)}، ${part}${sum}.`,
                  );
            },
          ],
        ];
  // The breakdown of the cost is given only for a traded asset with a known average and a quantity
  // other than 1; for a single unit it would merely repeat the total. A cost of 0 is handed on as
  // null.
  return ownedThing(basis, {
    title,
    route: '/app/daraei',
    cost: cost > 0 ? money.ofRials(cost) : null,
    costOf:
      !isOwn && quantity !== 1 && averageCost !== null
        ? t(
            `${held}، هر ${unit} ${money.ofRials(averageCost)}`,
            `${held}, ${money.ofRials(averageCost)} a ${unit}`,
            `${held}، كل ${unit} ${money.ofRials(averageCost)}`,
          )
        : undefined,
    worth: holding.unknown ? null : money.ofRials(holding.value),
    profit: gained,
    gain: profit ?? undefined,
    unit,
    unitCost: averageCost === null ? null : money.ofRials(averageCost),
    unitWorth: money.ofRials(holding.value / quantity),
    isTraded: !isOwn,
    isFund,
    isMore: isNow,
    ...(!isOwn && { price: { next: holding.value / quantity, whole: holding.value / quantity } }),
    others: [...(isOwn ? [] : [priced, weighed]), ...ofLast],
  });
}

/**
 * Categories that ofHolding marks as funds. It looks them up when it is called, so the set may
 * stand below it as long as nothing calls it while the module is loading.
 */
const funds = new Set<string>(['sandogh', 'daramad_sabet']);

/** A land, a flat, the car, gold or dollars. */
export function findOwned(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { basis } = question;
  const { db, owner, now, recordsOf } = basis;
  const [belonging, asset] = [namedHere(question, 'belonging'), namedHere(question, 'asset')];
  // One set for both kinds, because an id is looked for among the properties as well as among the
  // holdings.
  const ids = new Set([...belonging.ids, ...asset.ids]);
  // "قرارداد مستاجر کی تمومه": there is one that is let.
  const isOfTenant = ids.size === 0 && saidWith(sayings, 'contract').length > 0;
  if (ids.size === 0 && !isOfTenant) return;
  // For a question about a tenant's contract no id was named, so every property with a description
  // is taken instead of those in the set.
  const properties = recordsOf('property', Property).filter(({ id, description }) =>
    isOfTenant ? description : ids.has(id),
  );
  // Holdings that were sold off are dropped, which also keeps ofHolding from dividing by zero.
  // Without ids, as for a tenant's contract, this list is empty.
  const holdings = belongings(db, owner, now)
    .portfolioAt(now)
    .holdings.filter(({ typeId, quantity }) => ids.has(typeId) && quantity > 0);
  // "الان دونه‌ای چنده" after "چند تا داریم"
  const isNow = question.args.isSame === true && /الان|الآن|now/i.test(question.reading.text);
  const things = [
    ...properties.map((one) => ofProperty(basis, one)),
    ...holdings.map((one) => ofHolding(basis, one, isNow, question.args.isSame === true)),
  ];
  // "طلا بیشتر سود داده یا دلار"
  const names = belonging.pieces.length + asset.pieces.length;
  // Several things are answered only when there are as many as were named. Two names with two
  // things found make a comparison; one name that fits two holdings is ambiguous and gets no
  // answer, and neither do two let properties that nobody named.
  if (things.length === 0 || (things.length > 1 && things.length !== names)) return;
  return {
    things,
    source: properties.length > 0 ? 'list_properties' : 'list_assets',
    said: [...belonging.pieces, ...asset.pieces],
  };
}
