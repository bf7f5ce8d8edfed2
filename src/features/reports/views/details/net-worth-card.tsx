// What the household owns less what it still has to pay, without its property: as it is today, whatever month is in view.
import { useAtomValue } from 'jotai';
import { worthOf } from '#core/model/property-worth.ts';
import { wealthProvider } from '#core/money/advice.ts';
import { Amount, KeyFigure, useMoney } from '#core/money/index.ts';
import { steadyPortfolioProvider } from '#core/money/portfolio.ts';
import { useTexts } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { ShareBar } from '#core/ui/charts/share-bar.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { colorOf, readableColorOf, tintOf } from '#core/ui/theme/palette.ts';

/**
 * Adds up what there is now and takes off the debts, then shows the total, a bar of what is owned,
 * and a row for each part. It takes no month, because the figures are those of the present. The
 * parts come from the wealth provider; the portfolio and the property list only decide what the
 * texts say.
 */
export function NetWorthCard() {
  const t = useTexts();
  const money = useMoney();
  const worth = useAtomValue(wealthProvider);
  const portfolio = useAtomValue(steadyPortfolioProvider);
  // Only changes the subtitle, and is not part of the sum. Property counts here when at least one
  // has a worth above zero; a list that is not there yet counts as none.
  const ownsProperty = useAtomValue(collections.property.listProvider)?.some((property) => worthOf(property) > 0);
  // Stands below the hooks, which React needs to run in the same order in each render.
  if (!worth) return <LoadingSkeleton blocks={1} padding="none" />;
  const { cash, assets, debts } = worth;
  // The page of assets tells only these.
  const priced = portfolio?.value ?? 0;
  // Debts arrive as a positive number: cash of 100, assets of 50 and debts of 30 make 120. The
  // total may fall below zero, and is then shown in the danger colour.
  const total = cash + assets - debts;
  const text = money.ofRials(total);
  // Asks about the parts and not the total: cash of 100 against debts of 100 comes to 0, yet there
  // is something to show.
  const isEmpty = cash === 0 && assets === 0 && debts === 0;
  // The order counts, as the bar takes the first two rows, cash and assets, and leaves out the
  // debts. Each tone also serves as a key in the bar and in the list, so it must differ from row
  // to row. Debts are turned negative here, which is what colours their amount. The hint appears
  // only when assets exceed the value of the portfolio, since the difference then needs
  // explaining.
  const rows = [
    {
      label: t('نقد و حساب‌ها', 'Cash & accounts', 'النقد والحسابات'),
      rials: cash,
      tone: 'primary',
      icon: 'account_balance',
    },
    {
      label: t('دارایی‌ها', 'Assets', 'الأصول'),
      hint:
        assets > priced
          ? t(
              'با طلب‌ها و پولی که در هدف‌هاست',
              'With what others owe you and what your goals hold',
              'مع ما لك عند الآخرين وما في أهدافك',
            )
          : undefined,
      rials: assets,
      tone: 'gold',
      icon: 'diamond',
    },
    { label: t('بدهی‌ها', 'Debts', 'الديون'), rials: -debts, tone: 'danger', icon: 'credit_card' },
  ] as const;
  return (
    <TitledCard
      accentIcon
      icon="account_balance_wallet"
      subtitle={
        isEmpty
          ? undefined
          : ownsProperty
            ? t('وضعیت کنونی، بدون املاک', 'Current snapshot, without property', 'الوضع الحالي، دون العقارات')
            : t('وضعیت کنونی', 'Current snapshot', 'الوضع الحالي')
      }
      title={t('ثروت خالص', 'Net worth', 'صافي الثروة')}
    >
      {isEmpty ? (
        <p className="py-12 text-center text-caption text-text-secondary">
          {t(
            'هنوز حساب، دارایی یا قسطی برای محاسبه نیست',
            'No accounts, assets or installments to calculate yet',
            'لا توجد حسابات أو أصول أو أقساط لحسابها بعد',
          )}
        </p>
      ) : (
        <div className="flex flex-col gap-14">
          <KeyFigure className={total < 0 ? 'text-danger' : 'text-primary'} isCentered text={text} />
          <ShareBar
            parts={rows.slice(0, 2).map(({ tone, rials }) => ({ key: tone, value: rials, color: colorOf(tone) }))}
          />
          <ul className="flex flex-col gap-10">
            {rows.map(({ label, rials, tone, icon, ...row }) => (
              <li className="flex flex-wrap items-center gap-10 text-body" key={tone}>
                <span
                  className="grid size-30 shrink-0 place-items-center rounded-8"
                  style={{ background: tintOf(colorOf(tone), 14), color: readableColorOf(tone) }}
                >
                  <Icon name={icon} size={16} />
                </span>
                <span className="min-w-0 grow basis-104 font-semibold">
                  {label}
                  {'hint' in row && row.hint && (
                    <span className="block text-caption text-text-secondary">{row.hint}</span>
                  )}
                </span>
                <Amount
                  className={`ms-auto font-bold ${rials < 0 ? 'text-danger' : ''}`}
                  text={money.ofRials(rials)}
                  wraps
                />
              </li>
            ))}
          </ul>
        </div>
      )}
    </TitledCard>
  );
}
