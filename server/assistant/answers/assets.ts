// What is owned: how much of it, what it is worth, what it cost and what it gained; all of it, with and without what is owed.
import { wealthOf } from '#core/model/advice/figures.ts';
import { dayMs } from '#core/model/day-number.ts';
import { formatNumber, formatPercent } from '#core/model/format.ts';
import { readAmount } from '#core/model/money.ts';
import { DaraeiForoush, DaraeiKarbari } from '#core/model/records/daraei.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import { assets as market } from '#server/features/market/assets.ts';
import { belongings } from '#server/features/market/portfolio.ts';
import { quoteOf } from '#server/features/market/prices.ts';
import { findType } from '#server/features/market/types.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { countText, heldTwice, holdingsOf, homesOf, type Owned } from '../books/owned.ts';
import { type Answer, formRows, type Row, type SlotName, type Tell } from '../form.ts';
import { focusOf } from '../just-told.ts';
import { isOfQuestion, read } from '../referring-words.ts';
import { dayOf, isAnswer, joined, listed, only } from '../say.ts';
import type { Period } from '../slots/calendar.ts';
import { sumFor } from '../slots/money.ts';
import { comparable } from '../slots/same-things.ts';
import type { Slots } from '../slots/slots.ts';
import { chequesBeside } from './cheques.ts';

const toAssets = ({ t }: Basis) => [{ title: t('دارایی‌ها', 'Assets', 'الأصول'), route: '/app/daraei' }];

const rowOf = ({ kind, id, name, rials, since }: Owned): Row => ({
  kind,
  id,
  name,
  rials,
  ...(since && { day: since }),
});

function lineOf(basis: Basis, { name, held, rials, cost, profit, since }: Owned, form: string): string {
  const { t, money } = basis;
  const worth =
    rials > 0
      ? t(`${money.ofRials(rials)} می‌ارزد`, `worth ${money.ofRials(rials)}`, `بقيمة ${money.ofRials(rials)}`)
      : t('قیمتش معلوم نیست', 'its price is unknown', 'سعره غير معروف');
  const paid =
    cost !== null
      ? t(`${money.ofRials(cost)} خریده‌ای`, `bought for ${money.ofRials(cost)}`, `اشتريته بـ${money.ofRials(cost)}`)
      : t('قیمت خریدش ثبت نشده', 'what it cost is not recorded', 'سعر شرائه غير مسجل');
  const day = since ? t(`از ${dayOf(basis, since)}`, `since ${dayOf(basis, since)}`, `منذ ${dayOf(basis, since)}`) : '';
  const share = profit !== null && cost ? ` (${formatPercent((100 * Math.abs(profit)) / cost, basis.language)})` : '';
  const sum = money.ofRials(Math.abs(profit ?? 0)) + share;
  const gain =
    profit === null
      ? t('سودش معلوم نیست', 'its gain is unknown', 'ربحه غير معروف')
      : profit >= 0
        ? t(`${sum} سود`, `${sum} gained`, `ربح ${sum}`)
        : t(`${sum} زیان`, `${sum} lost`, `خسارة ${sum}`);
  const parts = { 'asset.profit': [gain, worth], 'asset.paid': [paid, day, held, worth] }[form] ?? [held, worth];
  return `${name}: ${parts.filter(Boolean).join(t('، ', ', ', '، '))}`;
}

const things: readonly SlotName[] = ['what', 'what2'];

/** Who asks what "سکه" there is means those of all sizes; its price is that of the whole one. */
const withAllCoins = (slots: Slots): Slots => {
  // "Gold coins" are no fewer than "coins".
  const isCoin = (said: string) => {
    const isBeside = (word: string) => isOfQuestion(word) && !read(word).has('half', 'quarter');
    const words = said.split(' ').filter((word) => !slots.isCalled('طلا', word) && !isBeside(word));
    return words.length === 1 && slots.isCalled('سکه', words[0]!);
  };
  // "طلا و سکه‌ها" are two.
  const partsOf = (said: string) => {
    const parts = said.split(/\s+(?:و|and)\s+|\s+و(?=ال)/u);
    return parts.every((part) => slots.named(part, 'asset').length > 0) ? parts : [said];
  };
  const each = slots.marks.flatMap((mark) =>
    mark.slot === 'what' ? partsOf(mark.said).map((said) => ({ ...mark, said })) : mark,
  );
  return slots.with(each.map((mark) => (isCoin(mark.said) ? { ...mark, said: 'سکه‌ها' } : mark)));
};

const ifOnly = /(?<!\p{L})(?:اگ[ره]|if|لو|إذا|اذا)(?!\p{L})/iu;

/** "طلا رو چند فروختیم؟" sounds like what it cost. */
function soldOf(basis: Basis, found: readonly Owned[]): string {
  const { t, money, recordsOf } = basis;
  return recordsOf('daraei-foroush', DaraeiForoush)
    .filter((sale) => found.some(({ id }) => id === sale.daraeiTypeId) && sale.tarikhForoush && sale.mablaghForoush)
    .map((sale) => {
      const [day, sum] = [
        dayOf(basis, sale.tarikhForoush!),
        money.own(readAmount(sale.mablaghForoush), sale.foroushCurrencyId),
      ];
      const count = formatNumber(readAmount(sale.meghdar), { decimals: 3, language: basis.language });
      return t(
        ` ${day} ${count} از آن را ${sum} فروختی.`,
        ` You sold ${count} of it on ${day} for ${sum}.`,
        ` بعت ${count} منه في ${day} بـ${sum}.`,
      );
    })
    .join('');
}

const codeOf = (id: string) => market.find((one) => one.id === id)?.code;
const isGold = (id: string) => codeOf(id) === 'gold_18k';
const isCoin = (id: string) => codeOf(id)?.startsWith('coin_') === true;

/** "How much gold did we buy this year?" */
function boughtIn(basis: Basis, found: readonly Owned[], period: Period) {
  const { t, money, rates, recordsOf } = basis;
  const own = recordsOf('daraei', DaraeiKarbari).filter(({ daraeiTypeId, tarikhKharid: day }) => {
    const isThen = day && +new Date(day) >= +period.from && +new Date(day) < +period.to;
    return isThen && found.some(({ id }) => id === daraeiTypeId);
  });
  const rialsOf = ({ mablaghKharid, kharidCurrencyId }: DaraeiKarbari) =>
    rates.inRials(readAmount(mablaghKharid), kharidCurrencyId ?? '') ?? 0;
  const rials = own.reduce((sum, one) => sum + rialsOf(one), 0);
  const lines = found.flatMap(({ id, name }) => {
    const bought = own.filter(({ daraeiTypeId }) => daraeiTypeId === id);
    const count = bought.reduce((sum, { meghdar }) => sum + readAmount(meghdar), 0);
    const many = countText(basis, id, count);
    const sum = money.ofRials(bought.reduce((all, one) => all + rialsOf(one), 0));
    return bought.length === 0
      ? []
      : t(
          `${many} ${name} خریدی: ${sum}`,
          `you bought ${many} of ${name} for ${sum}`,
          `اشتريت ${many} ${name} بـ${sum}`,
        );
  });
  const none = t('چیزی از آن نخریدی', 'you bought none of it', 'لم تشترِ منه شيئًا');
  return { rials, text: `${period.name}${t('،', ':', ':')} ${joined(basis, lines) || none}.` };
}

const asset: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t, money, now } = basis;
  const period = slots.period();
  const then = period && +period.to <= now ? +period.to : now;
  const all = [...holdingsOf(basis, then), ...homesOf(basis)];
  const isLess = slots.in('without').length > 0;
  const meant = only({ basis, slots: withAllCoins(slots) }, all, ({ name }) => name, ['asset', 'belonging'], things);
  if (isAnswer(meant)) return meant;
  const isOfEverything = form === 'asset.worth' && !isLess && then === now && !slots.has(...things);
  if (isOfEverything) return asked.answerAs('assets.all');
  if (form === 'asset.worth' && !ifOnly.test(asked.text) && slots.money()?.foreign) return asked.answerAs('price.now');
  // "How much are 200 dollars worth?" is asked of so many, and not of all that is held.
  const isOfSome = form === 'asset.worth' && slots.has('count') && meant.every(({ kind }) => kind === 'asset');
  if (isOfSome && meant.length < 2 && !period) return asked.answerAs('price.now');
  if (form === 'asset.paid' && period && +period.from <= now && meant.length > 0) {
    const { text, rials } = boughtIn(basis, meant, period);
    return { text: text + soldOf(basis, meant), facts: { rials, rows: meant.map(rowOf) }, links: toAssets(basis) };
  }
  // "ماشین رو اگه ۵۰۰ بخرن چقدر سوده", "اگه دلار بشه ۱۶۰ دلارامون چند میشه"
  const isSupposed = form === 'asset.profit' || (form === 'asset.worth' && ifOnly.test(asked.text));
  const price = isSupposed && meant.length === 1 ? slots.money() : undefined;
  // There "۱۶۰ دلار" are no dollars.
  const supposed = price?.foreign ? slots.with([{ slot: 'amount', said: `${price.foreign.count}` }]).money() : price;
  const found = meant.map((one) => {
    const rials = supposed ? one.count * sumFor(supposed, one.rials / one.count) : one.rials;
    return { ...one, rials, profit: supposed && one.cost !== null ? rials - one.cost : one.profit };
  });
  const links = found.length === 1 ? [{ title: found[0]!.name, route: found[0]!.route }] : toAssets(basis);
  const named = slots.all('what', 'what2').join(' ');
  if (found.length === 0)
    return {
      text: named
        ? t(`«${named}» نداری.`, `You own no “${named}”.`, `لا تملك «${named}».`)
        : t('هیچ دارایی‌ای ثبت نشده.', 'Nothing is recorded that you own.', 'لا شيء مسجل مما تملك.'),
      facts: { rials: 0, count: 0, rows: [] },
      links: toAssets(basis),
    };
  const sizeOf = ({ profit, cost, rials }: Owned) =>
    form === 'asset.profit' ? profit : form === 'asset.paid' ? cost : rials;
  const sorted = found.toSorted((a, b) => (sizeOf(b) ?? -Infinity) - (sizeOf(a) ?? -Infinity));
  const [first] = sorted;
  const sumOf = (of: (one: Owned) => number | null) => found.reduce((sum, one) => sum + (of(one) ?? 0), 0);
  const rials = sumOf(sizeOf);
  const total = money.ofRials(rials);
  // "How many coins do we have?" wants their number first.
  const isCounted = form === 'asset.count' && found.every(({ id }) => isCoin(id));
  const many = isCounted
    ? `${countText(
        basis,
        first!.id,
        sumOf(({ count }) => count),
      )}${t('، ', ', ', '، ')}`
    : '';
  const sum = many + total;
  const head = t(`روی هم ${sum}:`, `${sum} in all:`, `المجموع ${sum}:`);
  const lines = listed(sorted.map((one) => lineOf(basis, one, form)));
  // "یکیش چنده؟"
  const { rials: worth, count, metres } = first!;
  const isOfPieces = found.length === 1 && form === 'asset.worth' && worth > 0 && count > 1;
  const isOfLand = found.length === 1 && worth > 0 && metres !== undefined;
  const one = money.ofRials(worth / (metres ?? count));
  const each = isOfPieces
    ? supposed
      ? t(`، هر کدام ${one}`, `, at ${one} each`, `، بسعر ${one}`)
      : t(`؛ قیمت امروز ${one}`, `; today’s price is ${one}`, `؛ سعر اليوم ${one}`)
    : isOfLand
      ? t(`، متری ${one}`, `, ${one} a square metre`, `، المتر بـ${one}`)
      : '';
  // Coins are gold, too.
  const isOfGold = !isLess && found.length === 1 && isGold(first!.id) && /\.(?:worth|count)$/.test(form);
  const coins = isOfGold ? all.reduce((sum, { id, rials }) => (isCoin(id) ? sum + rials : sum), 0) : 0;
  const ofCoins = money.ofRials(coins);
  const withCoins =
    coins > 0
      ? t(` سکه‌ها هم ${ofCoins} می‌ارزند.`, ` The coins are worth ${ofCoins}, too.`, ` والمسكوكات بقيمة ${ofCoins}.`)
      : '';
  // What it brought since last year nobody reckons; this is what it brought in all.
  const isInAll = form === 'asset.profit' && period !== undefined && then === now;
  const whence = isInAll ? t('از وقتی خریدی: ', 'Since you bought it: ', 'منذ شرائه: ') : '';
  // "How much gold did we buy this year?" sounds like how much there is.
  const isRunning = form === 'asset.count' && period !== undefined && period.kind !== 'day' && then === now;
  const bought = isRunning ? ` ${boughtIn(basis, meant, period).text}` : '';
  return {
    text:
      (then < now ? `${period!.name}: ` : whence) +
      (found.length > 1 ? `${head}\n\n${lines}` : `${lines}${each}.${withCoins}`) +
      (form === 'asset.paid' ? soldOf(basis, found) : bought),
    facts: {
      rials,
      count: sumOf(({ count }) => count),
      ...(first!.since && { day: first!.since }),
      rows: sorted.map((one) => ({ ...rowOf(one), rials: sizeOf(one) ?? 0 })),
    },
    links,
  };
};

const isMoney = /^(?:ال)?(?:پول|نقد|نقود|فلوس|مصاری|حساب|money|cash|accounts?)(?:ها|ای|هام|هامون|م|مون)?(?: نقد)?$/u;

const all: Tell = (asked): Answer => {
  const { basis, form, slots } = asked;
  const { t, money, now } = basis;
  const books = booksFor(basis, now);
  const wealth = wealthOf(books);
  const without = slots.all('without').flatMap((said) => {
    const owned = (['asset', 'belonging'] as const).flatMap((kind) => slots.named(said, kind));
    // Without the home: the account for what it costs stays.
    return owned.length > 0 ? owned : slots.named(said, 'account');
  });
  const isLeftOut = (id: string) => without.some((one) => one.id === id);
  const holdings = holdingsOf(basis);
  const held = holdings.filter(({ id }) => !isLeftOut(id));
  const homes = homesOf(basis).filter(({ id }) => !isLeftOut(id));
  const worthOfAll = (some: readonly Owned[]) => some.reduce((sum, one) => sum + one.rials, 0);
  const land = worthOfAll(homes);
  // "Besides money" is without all accounts.
  const isWithoutMoney = slots.in('without').some(({ said }) => isMoney.test(comparable(said)));
  const cash = isWithoutMoney
    ? 0
    : [...books.balances].reduce((sum, [id, rials]) => (isLeftOut(id) ? sum - rials : sum), wealth.cash);
  const before = form === 'assets.net' && asked.last?.form === 'assets.all' ? asked.last : undefined;
  // "All but the house?" "Less the debts?"
  if (before?.marks.length && !slots.has('without')) return asked.answerAs(form, before.marks);
  const isNet = form === 'assets.net' && !before;
  const twice = heldTwice(basis).filter(({ id }) => !isLeftOut(id));
  const owned = books.assets - (worthOfAll(holdings) - worthOfAll(held));
  // What is owed to us is no possession, and belongs to what is left after the debts.
  const owed = wealth.assets - books.assets;
  const rest = cash + owned + land + owed - wealth.debts;
  const parts = [
    { name: t('حساب‌ها', 'Accounts', 'الحسابات'), rials: cash },
    { name: t('دارایی‌ها', 'Assets', 'الأصول'), rials: owned },
    { name: t('املاک', 'Property', 'العقارات'), rials: land },
    ...(isNet
      ? [
          { name: t('طلب', 'What others owe you', 'ما لك على الآخرين'), rials: owed },
          { name: t('بدهی', 'Debts', 'الديون'), rials: -wealth.debts },
        ]
      : []),
  ].filter(({ rials }) => rials !== 0);
  const rials = parts.reduce((sum, one) => sum + one.rials, 0);
  const total = money.ofRials(rials);
  // The pages count no property.
  const onPages = money.ofRials(rials - land);
  const head = !isNet
    ? t(`روی هم ${total} دارایی داری.`, `Altogether you own ${total}.`, `تملك إجمالًا ${total}.`)
    : land > 0
      ? t(
          `خالص دارایی‌ات با املاک ${total} است، بدون آن‌ها ${onPages}.`,
          `Your net worth is ${total} with property, ${onPages} without.`,
          `صافي ثروتك مع العقارات ${total}، ودونها ${onPages}.`,
        )
      : t(`خالص دارایی‌ات ${total} است.`, `Your net worth is ${total}.`, `صافي ثروتك ${total}.`);
  const isOfAll = !isNet && ((without.length === 0 && !isWithoutMoney) || before) && wealth.debts > 0;
  const [debts, claims, left] = [wealth.debts, owed, rest].map((sum) => money.ofRials(sum));
  const afterDebts = isOfAll
    ? t(
        `با ${debts} بدهی و ${claims} طلب، ${left} می‌ماند.`,
        `With ${debts} of debts and ${claims} that others owe you, ${left} is left.`,
        `مع ديون ${debts} وما لك ${claims}، يبقى ${left}.`,
      )
    : '';
  const beside = isNet ? chequesBeside(basis) : afterDebts;
  // As the pages show it, with the doubt beside it.
  const onAccount = twice.map(({ name, account, rials: doubted }) => {
    const once = money.ofRials(rials - doubted);
    return t(
      `«${name}» در حساب «${account}» هم هست؛ اگر همان پول است، دوبار حساب شده و جمع ${once} است.`,
      `“${name}” lies on the account “${account}”, too. If it is the same money, it is counted twice, and the sum is ${once}.`,
      `«${name}» موجود في حساب «${account}» أيضًا؛ إن كان المال نفسه فقد حُسب مرتين، والمجموع ${once}.`,
    );
  });
  // "سهم طلا و سکه از کل دارایی"
  const named = withAllCoins(slots);
  const ids = named.all('what', 'what2').flatMap((said) => named.named(said, 'asset', 'belonging').map(({ id }) => id));
  // "Which is the biggest?", and then "what percent of all is that?"
  const focus = ids.length === 0 ? focusOf(asked.told)?.id : undefined;
  const own = [...held, ...homes].filter(({ id }) => ids.includes(id) || id === focus);
  slots.in('what', 'what2');
  const { has } = read(asked.text);
  // "Just the gold?", but "all with the gold" is all.
  if (ids.length > 0 && form === 'assets.all' && !has('percent', 'plus') && !slots.has('without'))
    return asked.answerAs('asset.worth');
  if (own.length > 0 && !isNet && has('percent')) {
    const sum = worthOfAll(own);
    const [part, percent] = [money.ofRials(sum), formatPercent((sum / rials) * 100, basis.language)];
    const names = own.map(({ name }) => name).join(t('، ', ', ', '، '));
    return {
      text: t(
        `${part}، یعنی ${percent} از ${total}: ${names}.`,
        `${part}, ${percent} of ${total}: ${names}.`,
        `${part}، أي ${percent} من ${total}: ${names}.`,
      ),
      facts: { rials: sum, rows: own.map(rowOf) },
      links: toAssets(basis),
    };
  }
  // "What is all that worth?" "Less the debts?"
  if (form === 'assets.net' && afterDebts) return { text: afterDebts, facts: { rials: rest, rows: [] } };
  return {
    text: [head, listed(parts.map((one) => `${one.name}: ${money.ofRials(one.rials)}`)), beside, ...onAccount]
      .filter(Boolean)
      .join('\n\n'),
    facts: { rials: isNet ? rials - land : rials, rows: [...held, ...homes].map(rowOf) },
    links: toAssets(basis),
  };
};

const yearMs = 365 * dayMs;

/** Beside gold and the dollar, in which people here think of inflation. */
const inflation: Tell = ({ basis }) => {
  const { t, now, db, owner, language } = basis;
  const held = belongings(db, owner, now);
  const from = Math.max(now - yearMs, held.first);
  const before = held.worthAt(from + 1).totalValue;
  if (held.isEmpty || before <= 0)
    return {
      text: t(
        'هنوز سابقه‌ای از دارایی‌هایت نیست که با گرانی بسنجم.',
        'There is no history of your assets yet to hold against rising prices.',
        'لا يوجد سجل لأصولك بعد لمقارنته بالغلاء.',
      ),
      links: toAssets(basis),
    };
  // What was put in meanwhile is no growth.
  const grown = ((held.worthAt(now).totalValue - held.addedBetween(from, now)) / before - 1) * 100;
  const changeOf = (code: string) => {
    const type = findType(db, owner, market.find((one) => one.code === code)!.id)!;
    return (type.pricing(now)! / type.pricing(from)! - 1) * 100;
  };
  const [dollar, gold] = [changeOf('usd_market'), changeOf('gold_18k')];
  const [own, usd, grams] = [grown, dollar, gold].map((percent) => formatPercent(percent, language));
  const isAhead = grown >= dollar;
  return {
    text: [
      isAhead
        ? t('از دلار جلوتر بوده‌اند.', 'They did better than the dollar.', 'كانت أفضل من الدولار.')
        : t('از دلار عقب مانده‌اند.', 'They fell behind the dollar.', 'تخلّفت عن الدولار.'),
      listed([
        t(`دارایی‌های تو: ${own}`, `Your assets: ${own}`, `أصولك: ${own}`),
        t(`دلار: ${usd}`, `The dollar: ${usd}`, `الدولار: ${usd}`),
        t(`طلا: ${grams}`, `Gold: ${grams}`, `الذهب: ${grams}`),
      ]),
    ].join('\n\n'),
    facts: { yes: isAhead, count: grown },
    links: toAssets(basis),
  };
};

/** What the last day did to everything that is held. */
const effect: Tell = (asked) => {
  const { basis } = asked;
  const { t, money, now, db, owner } = basis;
  const held = only(asked, holdingsOf(basis), ({ name }) => name, ['asset', 'belonging'], things);
  if (isAnswer(held)) return held;
  // What a flat is worth has no price of yesterday.
  if (held.length === 0 && asked.slots.has('what')) return asked.answerAs('asset.profit');
  const changes = held.flatMap(({ id, name, count }) => {
    const { currentPrice, prevPrice24h } = quoteOf(findType(db, owner, id)?.pricing ?? (() => undefined), now);
    return currentPrice && prevPrice24h ? { id, name, rials: (currentPrice - prevPrice24h) * count } : [];
  });
  if (changes.length === 0)
    return {
      text: t(
        'دارایی‌ای نداری که قیمت بازار رویش اثر بگذارد.',
        'You hold nothing that market prices would move.',
        'لا تملك ما تؤثر فيه أسعار السوق.',
      ),
      links: toAssets(basis),
    };
  const total = changes.reduce((sum, { rials }) => sum + rials, 0);
  const sum = money.ofRials(total, { signed: true });
  return {
    text: `${t(`قیمت‌ها در یک روز گذشته دارایی‌ات را ${sum} تغییر دادند.`, `Prices changed what you own by ${sum} in the last day.`, `غيّرت الأسعار ما تملكه بمقدار ${sum} خلال اليوم الأخير.`)}\n\n${listed(changes.map(({ name, rials }) => `${name}: ${money.ofRials(rials, { signed: true })}`))}`,
    facts: { rials: total, rows: changes.map((one) => ({ kind: 'asset', ...one })) },
    links: toAssets(basis),
  };
};

const uses: readonly SlotName[] = ['what'];
const source = 'list_assets';

export const assetForms = {
  ...formRows('asset.worth:belonging_worth asset.count asset.profit:best_asset asset.paid', {
    ...{ tell: asset, key: 'holding', uses, source },
    label: ['آنچه داری', 'What you own', 'ما تملكه'],
  }),
  ...formRows('assets.all assets.net:net_worth', {
    ...{ tell: all, key: 'everything', uses, source: 'get_net_worth' },
    label: ['کل دارایی', 'All that you own', 'كل ما تملك'],
  }),
  ...formRows('assets.inflation', {
    ...{ tell: inflation, key: 'inflation', uses: [], source },
    label: ['دارایی‌ها در برابر گرانی', 'Your assets against rising prices', 'أصولك مقابل الغلاء'],
  }),
  ...formRows('price.effect', {
    ...{ tell: effect, key: 'price_effect', uses: [], source },
    label: ['اثر قیمت‌ها بر دارایی', 'What prices do to your assets', 'أثر الأسعار في أصولك'],
  }),
};
