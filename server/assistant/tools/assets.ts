// Gold, coins, shares and the car: what is owned, what it brought, and what such things cost today.
import type { SentPoint, SentVisual } from '#core/model/assistant-cards.ts';
import { dayMs } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import { worthOf } from '#core/model/property-worth.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import { Property } from '#core/model/records/property.ts';
import { tradedName } from '#core/model/traded-names.ts';
import { assets as market } from '#server/features/market/assets.ts';
import { belongings } from '#server/features/market/portfolio.ts';
import { quoteOf } from '#server/features/market/prices.ts';
import { findType, sentType } from '#server/features/market/types.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { coinsBeside, countedName, quantityOf } from '../owning/estate.ts';
import type { Question } from '../question.ts';
import { type Answer, listed, tool } from '../tool.ts';
import { accountsIn, linkTo, mostLinks } from './accounts.ts';
import { accountWithSame } from './held-twice.ts';
import { priceReached } from './price-reached.ts';

/**
 * Joins each holding with its type's name, unit and category. The totals come from the portfolio
 * as it is and are not summed again after the filter.
 */
const portfolioOf = ({ db, owner, now, language }: Basis) => {
  const { holdings, ...totals } = belongings(db, owner, now).portfolioAt(now);
  // What was sold off completely can remain with a quantity of 0; it is left out of all answers
  // built on this.
  const named = holdings
    .filter(({ quantity }) => quantity > 0)
    .map((holding) => {
      const found = findType(db, owner, holding.typeId);
      // A holding whose type is not found still stays in the list, read from an empty record.
      const { name, unit, category } = AssetType.read(found ? sentType(found) : {});
      return { ...holding, name: tradedName(name, language), unit: unit ?? '', category };
    });
  return { ...totals, holdings: named };
};

/**
 * Taken from the function, so a field added there is known here too.
 */
type Holding = ReturnType<typeof portfolioOf>['holdings'][number];

/**
 * Exclusive: a price for each is told for whole quantities from 2 to 99.
 */
const mostCounted = 100;

/** How much of it there is and what it is worth; who asks for that hears what it brought. */
function aboutHolding(question: Question, holding: Holding): string {
  const { quantity, name, value, profit } = holding;
  const { t, money } = question.basis;
  const [amount, worth] = [quantityOf(question.basis, holding, quantity), money.ofRials(value)];
  // Who asks what a coin is worth has three of them; of grams and dollars everybody knows the price.
  const isCounted = Number.isInteger(quantity) && quantity > 1 && quantity < mostCounted;
  // Three coins worth 1,200 million rials give 400 million each. The empty text makes the clause
  // about each drop out of the sentences below.
  const each = isCounted ? money.ofRials(value / quantity) : '';
  const text = t(
    `${amount} «${name}» داری که الان ${worth} می‌ارزد${each && `، هر کدام ${each}`}.`,
    `You hold ${amount} of “${name}”, worth ${worth} now${each && `, ${each} each`}.`,
    `لديك ${countedName(question.basis, holding, quantity)} بقيمة ${worth} الآن${each && `، ${each} للواحد`}.`,
  );
  // Null means the profit is unknown and is passed over in silence; a profit of 0 is still told.
  if (!question.has('profit') || profit === null) return text;
  const gain = money.ofRials(profit, { signed: true });
  const change = t(
    `از خرید تا حالا ${gain} تغییر کرده.`,
    `Since you bought it, it changed by ${gain}.`,
    `تغيّر منذ الشراء بمقدار ${gain}.`,
  );
  return `${text} ${change}`;
}

/** "سکه‌هام" are those of all kinds, "طلا و دلارم" both. */
function heldOfName(question: Question, holdings: readonly Holding[]): readonly Holding[] {
  // Only pieces that name an asset outright count here. Words with nothing but possible parts are
  // handled in owned.
  const pieces = question.pieces.filter(({ named }) => named.some(({ kind }) => kind === 'asset'));
  const held = pieces.map(({ named, parts }) => {
    // Parts are matched as well as names, so one word can cover several kinds of coin.
    const isNamed = ({ typeId }: Holding) =>
      [...named, ...parts].some(({ kind, id }) => kind === 'asset' && id === typeId);
    return holdings.filter(isNamed);
  });
  // What nobody holds is said to be missing.
  if (held.some(({ length }) => length === 0)) return [];
  // "Gold coins" are no grams of gold.
  const isOfCoins = /gold(?:en)? coins?|(?:عمل(?:ة|ات)|لير(?:ة|ات)|قطع?(?:ة|)) (?:ال)?ذهبية/iu.test(question.text);
  // Two pieces may match the same holding; the set keeps it from being listed and summed twice.
  const all = [...new Set(held.flat())].filter(({ unit }) => !isOfCoins || unit === 'coin');
  // With a single match nothing is taken here, because owned then looks the asset up by name
  // itself.
  if (all.length > 1) for (const piece of pieces) question.take(piece);
  return all;
}

/** "باغ پدری در دارایی‌ها ثبت شده است؟": homes and land stand on a page of their own. */
function recorded({ t, money }: Basis, property: Property, isOfPrice: boolean): Answer {
  // An empty title falls back to the type of the property.
  const name = property.title || property.propertyType;
  const worth = worthOf(property);
  // A missing price is mentioned only to those who asked about it; otherwise the answer just
  // confirms the record.
  const unpriced = isOfPrice
    ? t(' قیمتی برایش نوشته نشده.', ' No price is written down for it.', ' لم يُكتب له سعر.')
    : '';
  // The worth is given in the property's own currency, unlike the sums in rials elsewhere.
  const sum = worth > 0 ? ` ${money.own(String(worth), property.currencyId)}.` : unpriced;
  return {
    text: `${t(`بله، «${name}» در املاکت ثبت شده است.`, `Yes, “${name}” is recorded among your property.`, `نعم، «${name}» مسجّل ضمن عقاراتك.`)}${sum}`,
    links: [{ title: name, route: `/app/property/${encodeURIComponent(property.id)}` }],
  };
}

/**
 * Decides whether several holdings are answered with their counts in one sentence or with a list
 * of their worth.
 */
const howMany = /چند ?(?:تا|گرم|عدد|دونه|دانه|سکه)|تعداد|how many|كم (?:عدد|عملة|قطعة|ليرة)/iu;

/**
 * The Arabic "and" has no space after it, because it is written joined to the next word.
 */
const countsOf = (basis: Basis, holdings: readonly Holding[]): string =>
  holdings
    .map((holding) => {
      const { t } = basis;
      const { quantity, name } = holding;
      const amount = quantityOf(basis, holding, quantity);
      return t(`${amount} «${name}»`, `${amount} of “${name}”`, `${amount} من «${name}»`);
    })
    .join(basis.t(' و ', ' and ', ' و'));

/** "چند تا سکه داریم": how many of each comes first. */
const countedText = (basis: Basis, holdings: readonly Holding[], total: string): string => {
  const counts = countsOf(basis, holdings);
  return basis.t(
    `${counts} داری؛ روی هم ${total} می‌ارزد.`,
    `You hold ${counts}, worth ${total} altogether.`,
    `لديك ${counts}؛ تساوي مجتمعة ${total}.`,
  );
};

/** "نیم‌سکه داریم؟": there is none, but there are others of its kind. */
function notHeld(basis: Basis, id: string, name: string, holdings: readonly Holding[]): string {
  const { t, db, owner } = basis;
  // Coins are alike by their unit, everything else by its category. Asking for a half coin thus
  // brings up the quarter coins that are held.
  const kindOf = (typeId: string) => {
    const found = findType(db, owner, typeId);
    const { unit, category } = AssetType.read(found ? sentType(found) : {});
    return unit === 'coin' ? unit : category;
  };
  const alike = holdings.filter(({ typeId }) => kindOf(typeId) === kindOf(id));
  // Has no full stop, since a clause with "but" may follow; both branches below add their own.
  const none = t(`«${name}» ثبت نکرده‌ای`, `You have recorded no “${name}”`, `لم تسجّل «${name}»`);
  const counts = countsOf(basis, alike);
  return alike.length > 0
    ? t(`${none}، ولی ${counts} داری.`, `${none}, but you hold ${counts}.`, `${none}، لكن لديك ${counts}.`)
    : `${none}.`;
}

/**
 * Goes from the narrow to the broad: several named assets, a vague word, one named thing, then the
 * whole portfolio by profit or in total. Each case returns, so a later one may rely on the earlier
 * ones not having matched.
 */
function owned(question: Question): Answer | undefined {
  // Today, and no other time.
  if (!question.isNow()) return;
  const { basis, args, own } = question;
  const { t, money, language } = basis;
  const { value, profit, profitPercent, holdings } = portfolioOf(basis);
  const links = [{ title: t('دارایی‌ها', 'Assets', 'الأصول'), route: '/app/daraei' }];
  // Empty both when nothing was named and when one of the named things is not held; the cases
  // below tell these apart.
  const several = heldOfName(question, holdings);
  if (several.length > 1) {
    // Summed over the named holdings only, not taken from the portfolio's total.
    const total = money.ofRials(several.reduce((sum, holding) => sum + holding.value, 0));
    if (howMany.test(question.text)) return { text: countedText(basis, several, total), links };
    return {
      text: [
        t(`روی هم ${total} می‌ارزد.`, `Altogether it is worth ${total}.`, `تساوي مجتمعة ${total}.`),
        listed(several.map((holding) => aboutHolding(question, holding))),
      ].join('\n\n'),
      links,
    };
  }
  // "سهام داریم؟": of all that the market has by that name nothing is held.
  const vague = question.pieces.find(
    ({ named, parts }) => named.length === 0 && parts.length > 1 && parts.every(({ kind }) => kind === 'asset'),
  );
  // Which of the things the vague word could mean are really held: none and exactly one are
  // answered here, while two or more go on to the cases below.
  const ofVague = vague ? holdings.filter(({ typeId }) => vague.parts.some(({ id }) => id === typeId)) : [];
  if (vague && ofVague.length === 0) {
    // The answer repeats the user's own word, as no single asset name would fit it.
    const { said } = question.take(vague);
    return { text: t(`«${said}» ثبت نکرده‌ای.`, `You have recorded no “${said}”.`, `لم تسجّل «${said}».`), links };
  }
  if (vague && ofVague.length === 1) {
    question.take(vague);
    return { text: aboutHolding(question, ofVague[0]!), links };
  }
  // An asset goes before another belonging when the question names both.
  const asked = question.named('asset') ?? question.named('belonging');
  if (asked) {
    const held = holdings.find(({ typeId }) => typeId === asked.id);
    // The same id may also lie on accounts, so these are looked up even when the portfolio has no
    // such holding.
    const accounts = accountsIn(basis, asked.id);
    const same = held && accountWithSame(basis, held)?.name;
    const onAccounts = same
      ? t(`همه‌اش در حساب «${same}» است.`, `All of it lies on the account “${same}”.`, `كله في حساب «${same}».`)
      : listed(accounts.map(({ name, balance }) => `${name}: ${balance}`));
    // Without a holding, the accounts are tried first, then homes and land, and only then is it
    // said to be missing.
    if (!held) {
      if (onAccounts) return { text: onAccounts, links: accounts.slice(0, mostLinks).map(linkTo) };
      const property = basis.recordsOf('property', Property).find(({ id }) => id === asked.id);
      if (property) return recorded(basis, property, question.has('sum', 'price', 'worthIt'));
      return { text: notHeld(basis, asked.id, tradedName(asked.name, language), holdings), links };
    }
    // Other coins are added only when the question asks for a total or for all.
    const isAll = question.reading.heard.some(({ marks }) => marks.includes('total') || marks.includes('all'));
    const coins = isAll ? coinsBeside(basis, { unit: held.unit, worth: held.value }) : '';
    // The filter drops an empty account text, which would otherwise leave blank lines at the end.
    return { text: [aboutHolding(question, held) + coins, onAccounts].filter(Boolean).join('\n\n'), links };
  }
  // Stands after the named cases on purpose: somebody without any holding can still ask about an
  // account or a home.
  if (holdings.length === 0) {
    return {
      text: t('هنوز دارایی ثبت نکرده‌ای.', 'You have not recorded any assets yet.', 'لم تسجّل أي أصول بعد.'),
      links,
    };
  }
  // The sign is written by hand and the number made positive, so that a loss does not show two
  // signs.
  const percentText = (percent: number) => `${percent < 0 ? '−' : '+'}${formatPercent(Math.abs(percent), language)}`;
  if (args.order === 'profit') {
    // Holdings with an unknown profit cannot be ranked and are left out; toSorted returns a new
    // array and leaves the filtered one alone.
    const ranked = holdings.filter((holding) => holding.profit !== null).toSorted((a, b) => b.profit! - a.profit!);
    const [best] = ranked;
    if (!best) {
      return {
        text: t(
          'قیمت خرید دارایی‌هایت ثبت نشده، برای همین سودشان معلوم نیست.',
          'Nobody recorded what your assets cost, so their profit is unknown.',
          'لم يُسجَّل سعر شراء أصولك، لذلك ربحها غير معروف.',
        ),
        links,
      };
    }
    // Positive, because the sentence says whether it is gain or loss: a best result of −5 million
    // reads as the least loss, 5 million.
    const gain = money.ofRials(Math.abs(best.profit!));
    const head =
      best.profit! >= 0
        ? t(
            `«${best.name}» از همه بیشتر سود داده: ${gain}.`,
            `“${best.name}” gained the most: ${gain}.`,
            `«${best.name}» حقق أكبر ربح: ${gain}.`,
          )
        : t(
            `هیچ‌کدام سود نداده؛ کمترین ضرر ${gain} از «${best.name}» است.`,
            `None has gained; “${best.name}” lost the least: ${gain}.`,
            `لم يربح أي منها؛ أقلها خسارة «${best.name}»: ${gain}.`,
          );
    // The full ranking, highest first and with signs, so losses can be told from gains.
    const lines = ranked.map(({ name, profit: each }) => `${name}: ${money.ofRials(each!, { signed: true })}`);
    return { text: [head, listed(lines)].join('\n\n'), links };
  }
  const worth = money.ofRials(value);
  // Stays empty when the profit is unknown, and the total is then told alone.
  const change =
    profit === null
      ? ''
      : t(
          ` از خرید تا حالا ${money.ofRials(profit, { signed: true })} تغییر کرده (${percentText(profitPercent ?? 0)}).`,
          ` Since you bought them they changed by ${money.ofRials(profit, { signed: true })} (${percentText(profitPercent ?? 0)}).`,
          ` تغيّرت منذ الشراء بمقدار ${money.ofRials(profit, { signed: true })} (${percentText(profitPercent ?? 0)}).`,
        );
  // The chart needs at least two holdings to compare. Each share is a percentage of the total, so
  // 300 of 1,200 is 25, and a total of 0 gives 0 instead of a division by zero.
  return {
    text: t(
      `دارایی‌هایت الان ${worth} می‌ارزد.${change}`,
      `Your assets are worth ${worth} now.${change}`,
      `تساوي أصولك الآن ${worth}.${change}`,
    ),
    ...(holdings.length > 1 && {
      visuals: [
        {
          kind: 'donut',
          title: t('دارایی‌ها', 'Assets', 'الأصول'),
          total: own(value),
          points: holdings.map(
            (holding): SentPoint => ({
              label: holding.name,
              value: own(holding.value),
              percent: value > 0 ? (holding.value / value) * 100 : 0,
            }),
          ),
        } satisfies SentVisual,
      ],
    }),
    links,
  };
}

const yearMs = 365 * dayMs;

/** Beside gold and the dollar, in which people here think of inflation. */
function besideInflation({ basis }: Question): Answer {
  const { t, now, db, owner, language } = basis;
  const held = belongings(db, owner, now);
  const links = [{ title: t('دارایی‌ها', 'Assets', 'الأصول'), route: '/app/daraei' }];
  // The later of a year ago and the start of the holdings: with a history of four months, the
  // comparison covers those four months.
  const from = Math.max(now - yearMs, held.first);
  // Read one millisecond after the start, so the measure falls just past that moment and not on
  // it.
  const before = held.worthAt(from + 1).totalValue;
  // The growth is divided by this worth, so an empty history or a worth of zero has to end here.
  if (held.isEmpty || before <= 0) {
    return {
      text: t(
        'هنوز سابقه‌ای از دارایی‌هایت نیست که با گرانی بسنجم.',
        'There is no history of your assets yet to hold against rising prices.',
        'لا يوجد سجل لأصولك بعد لمقارنته بالغلاء.',
      ),
      links,
    };
  }
  // What was put in meanwhile is no growth.
  const grown = ((held.worthAt(now).totalValue - held.addedBetween(from, now)) / before - 1) * 100;
  // Uses the same start and end as the growth of the assets, or the figures could not be compared.
  // The code must be in the market list and have a price at both ends.
  const priceChange = (code: string) => {
    const type = findType(db, owner, market.find((asset) => asset.code === code)!.id)!;
    return (type.pricing(now)! / type.pricing(from)! - 1) * 100;
  };
  // Only for show. With 1,000 at the start, 1,500 now and 200 added meanwhile, the growth is
  // (1,300 / 1,000 − 1) × 100 = 30 percent.
  const [own, dollar, gold] = [grown, priceChange('usd_market'), priceChange('gold_18k')].map((percent) =>
    formatPercent(percent, language),
  );
  // Compares the unrounded numbers, not the texts. The dollar alone decides, a tie counts as
  // ahead, and gold is merely listed.
  const isAhead = grown >= priceChange('usd_market');
  return {
    text: [
      isAhead
        ? t('بله، از دلار جلوتر بوده‌اند.', 'Yes, they did better than the dollar.', 'نعم، كانت أفضل من الدولار.')
        : t('نه، از دلار عقب مانده‌اند.', 'No, they fell behind the dollar.', 'لا، تخلّفت عن الدولار.'),
      listed([
        t(`دارایی‌های تو: ${own}`, `Your assets: ${own}`, `أصولك: ${own}`),
        t(`دلار: ${dollar}`, `The dollar: ${dollar}`, `الدولار: ${dollar}`),
        t(`طلا: ${gold}`, `Gold: ${gold}`, `الذهب: ${gold}`),
      ]),
    ].join('\n\n'),
    links,
  };
}

/** In percent, as far as it is shown. */
const least = 0.05;

/**
 * Shown when no asset is named, in this order. Each code has to exist in the market list, as the
 * lookup below relies on finding it.
 */
const usualPrices = ['usd_market', 'eur_market', 'gold_18k', 'coin_emami'];

function prices(question: Question): Answer | undefined {
  if (!question.isNow()) return;
  // Goes first, and its answer replaces the list of prices.
  const reached = priceReached(question);
  if (reached) return reached;
  const { basis } = question;
  const { t, money, now, db, owner, language } = basis;
  // "یه گرم طلا چنده" is its price.
  for (const count of question.reading.counts) if (count.value === 1) question.take(count);
  const named = question.allNamed('asset').map(({ id }) => id);
  const ids = named.length > 0 ? named : usualPrices.map((code) => market.find((asset) => asset.code === code)!.id);
  const quoted = ids.flatMap((id) => {
    const type = findType(db, owner, id);
    const { currentPrice, change24hPct } = type ? quoteOf(type.pricing, now) : {};
    // An asset without a type or a current price is dropped quietly; the others are still told.
    if (!type || !currentPrice) return [];
    // Of "0%" nobody learns anything.
    const change =
      Math.abs(change24hPct ?? 0) >= least
        ? ` (${change24hPct! < 0 ? '−' : '+'}${formatPercent(Math.abs(change24hPct!), language, 1)})`
        : '';
    const name = tradedName(AssetType.read(sentType(type)).name, language);
    // The percentage is 0 whenever the text is blank, so the sentence for a single price also
    // keeps silent about a tiny change.
    return [{ name, sum: money.ofRials(currentPrice), change, percent: change ? change24hPct! : 0 }];
  });
  // With no price at all the question stays unanswered.
  const [first, ...others] = quoted;
  if (!first) return;
  const links = [{ title: t('نمای بازار', 'Market view', 'عرض السوق'), route: '/app/price-board' }];
  // A single asset gets a sentence with the change in words; several get a list with the change in
  // brackets.
  if (others.length === 0) {
    const { name, sum, percent } = first;
    const part = formatPercent(Math.abs(percent), language, 1);
    const since =
      percent > 0
        ? t(`؛ از دیروز ${part} گران شده`, `, up ${part} since yesterday`, `؛ ارتفع ${part} منذ أمس`)
        : percent < 0
          ? t(`؛ از دیروز ${part} ارزان شده`, `, down ${part} since yesterday`, `؛ انخفض ${part} منذ أمس`)
          : '';
    return {
      text: t(`${name} الان ${sum} است${since}.`, `${name} is at ${sum} now${since}.`, `${name} الآن ${sum}${since}.`),
      links,
    };
  }
  return {
    text: [
      t(
        'قیمت‌های الان، با تغییر یک روز گذشته:',
        'Prices now, with the change of the last day:',
        'الأسعار الآن مع تغيّر اليوم الأخير:',
      ),
      listed(quoted.map(({ name, sum, change }) => `${name}: ${sum}${change}`)),
    ].join('\n\n'),
    links,
  };
}

/** What the last day did to everything that is held. */
function priceEffect({ basis }: Question): Answer {
  const { t, money, now, db, owner } = basis;
  const changes = portfolioOf(basis).holdings.flatMap(({ typeId, quantity, name }) => {
    // A type that is not found gets a pricing that returns undefined, so the quote can be asked
    // for in the same way.
    const { currentPrice, prevPrice24h } = quoteOf(findType(db, owner, typeId)?.pricing ?? (() => undefined), now);
    // Both prices are needed for a difference. Three coins that went from 400 to 410 million rials
    // add 30 million.
    return currentPrice && prevPrice24h ? [{ name, rials: (currentPrice - prevPrice24h) * quantity }] : [];
  });
  // Summed from the same entries that are listed below, so the list adds up to the total before
  // rounding.
  const total = changes.reduce((sum, { rials }) => sum + rials, 0);
  const links = [{ title: t('دارایی‌ها', 'Assets', 'الأصول'), route: '/app/daraei' }];
  // Also true when there are holdings but none has both a price now and one from a day ago.
  if (changes.length === 0) {
    return {
      text: t(
        'دارایی‌ای نداری که قیمت بازار رویش اثر بگذارد.',
        'You hold nothing that market prices would move.',
        'لا تملك ما تؤثر فيه أسعار السوق.',
      ),
      links,
    };
  }
  const sum = money.ofRials(total, { signed: true });
  return {
    text: [
      t(
        `قیمت‌ها در یک روز گذشته دارایی‌ات را ${sum} تغییر دادند.`,
        `Prices changed what you own by ${sum} in the last day.`,
        `غيّرت الأسعار ما تملكه بمقدار ${sum} خلال اليوم الأخير.`,
      ),
      listed(changes.map(({ name, rials }) => `${name}: ${money.ofRials(rials, { signed: true })}`)),
    ].join('\n\n'),
    links,
  };
}

/**
 * Shared by the tools that speak of what is owned; the one for market prices has its own label.
 */
const label = ['دارایی‌ها', 'assets', 'الأصول'] as const;

export const assetTools = {
  list_assets: tool(label, ['list_assets'], owned),
  compare_inflation: tool(label, ['list_assets', 'get_market_prices'], besideInflation),
  get_market_prices: tool(['نمای بازار', 'market view', 'عرض السوق'], ['get_market_prices'], prices),
  get_price_effect: tool(label, ['get_market_prices', 'list_assets'], priceEffect),
};
