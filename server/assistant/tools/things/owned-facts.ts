// What is told of anything that is owned, whether it has a market price or not.
import type { Basis } from '#server/features/plan/basis.ts';
import type { Fact, Thing } from './thing.ts';

/** Sums as people read them; null where nobody wrote the figure down. */
export interface Owned {
  readonly title: string;
  readonly route: string;
  readonly cost: string | null;
  /** "۲ واحد، هر واحد ۳۴ میلیون": of how many pieces that was the price. */
  readonly costOf?: string | undefined;
  readonly worth: string | null;
  readonly profit: string | null;
  /** The same in rials. */
  readonly gain?: number | undefined;
  /** Of one gram, one metre or one piece. */
  readonly unit: string;
  readonly unitCost: string | null;
  readonly unitWorth: string | null;
  readonly others: readonly Fact[];
  /** Traded things have a price that is asked for by the same words. */
  readonly isTraded: boolean;
  /** Nobody asks for the price of one unit: "چنده" is what the household has. */
  readonly isFund?: boolean;
  /** Of what was spoken of before, the price of one unit is asked. */
  readonly isMore?: boolean;
  /** What one more of it costs. */
  readonly price?: Thing['price'];
}

export function ownedThing({ t }: Basis, owned: Owned): Thing {
  const {
    title,
    route,
    cost,
    costOf,
    worth,
    profit,
    gain,
    unit,
    unitCost,
    unitWorth,
    others,
    isTraded,
    isFund,
    isMore,
    price,
  } = owned;
  const unpriced = t(
    `قیمت خرید «${title}» ثبت نشده است.`,
    `Nobody recorded what “${title}” cost.`,
    `لم يُسجَّل سعر شراء «${title}».`,
  );
  const told = (value: string | null, tell: (value: string) => string) => () =>
    value === null ? unpriced : tell(value);
  const facts: readonly Fact[] = [
    ...others,
    [
      'perUnit bought/got/paid ?sum ?price ?mean',
      told(unitCost, (sum) =>
        t(
          `«${title}» را هر ${unit} ${sum} خریدی.`,
          `You bought “${title}” at ${sum} a ${unit}.`,
          `اشتريت «${title}» بسعر ${sum} لكل ${unit}.`,
        ),
      ),
    ],
    [
      'bought/got/paid sum/price/count ?own !when !spending',
      told(cost, (sum) =>
        costOf
          ? t(
              `«${title}» را روی هم ${sum} خریدی (${costOf}).`,
              `You paid ${sum} for “${title}” altogether (${costOf}).`,
              `اشتريت «${title}» بـ${sum} إجمالًا (${costOf}).`,
            )
          : t(`«${title}» را ${sum} خریدی.`, `You paid ${sum} for “${title}”.`, `اشتريت «${title}» بـ${sum}.`),
      ),
    ],
    [
      'profit/compare/more ?share ?or ?worth ?less ?more ?most ?which ?compare ?sum ?bought ?got ?own ?worthIt ?price',
      () =>
        profit === null
          ? unpriced
          : t(
              `«${title}» از خرید تا حالا ${profit} تغییر کرده است.`,
              `“${title}” changed by ${profit} since you bought it.`,
              `تغيّر «${title}» منذ الشراء بمقدار ${profit}.`,
            ),
      gain,
    ],
  ];
  const value = () =>
    worth === null
      ? undefined
      : t(`«${title}» تو ${worth} می‌ارزد.`, `Your “${title}” is worth ${worth}.`, `يساوي «${title}» لديك ${worth}.`);
  const ofUnit: readonly Fact[] = [
    [
      'perUnit ?sum ?price ?worthIt ?own !bought !got !paid',
      () =>
        unitWorth === null
          ? undefined
          : t(
              `«${title}» الان هر ${unit} ${unitWorth} است.`,
              `“${title}” costs ${unitWorth} a ${unit} now.`,
              `«${title}» الآن ${unitWorth} لكل ${unit}.`,
            ),
    ],
  ];
  const ofFund: readonly Fact[] = isFund ? [['sum/worthIt !own !price !howMany !when', value]] : [];
  const now: readonly Fact[] = [
    [
      'perUnit ?sum ?price ?worthIt',
      () =>
        unitWorth === null
          ? undefined
          : t(
              `«${title}» الان هر ${unit} ${unitWorth} می‌ارزد.`,
              `“${title}” is worth ${unitWorth} a ${unit} now.`,
              `يساوي «${title}» الآن ${unitWorth} لكل ${unit}.`,
            ),
    ],
    [
      'sum/worthIt/price ?own ?if ?sold ?arrives ?came ?may ?can ?got',
      () =>
        worth === null
          ? t(
              `قیمت امروز «${title}» معلوم نیست.`,
              `What “${title}” is worth today is unknown.`,
              `قيمة «${title}» اليوم غير معروفة.`,
            )
          : t(
              `«${title}» حدود ${worth} می‌ارزد.`,
              `“${title}” is worth about ${worth}.`,
              `يساوي «${title}» نحو ${worth}.`,
            ),
    ],
  ];
  return {
    title,
    route,
    facts: isTraded ? [...facts, ...(isMore ? ofUnit : []), ...ofFund] : [...facts, ...now],
    ...(price && { price }),
  };
}
