// "How is this number calculated?": on which figures the worth of everything rests.
import type { PortfolioChange } from '#core/model/assets/returns.ts';
import type { ExplainRow } from '#core/model/explanation.ts';
import { formatNumber, formatPercent } from '#core/model/format.ts';
import { assetTypesProvider } from '#core/money/assets.ts';
import { exchangeRatesProvider } from '#core/money/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { useAgo } from '#core/state/today.ts';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { ExplainSheetBody } from '#core/ui/messages/explain-sheet-body.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import { showIncompleteAssets } from './incomplete-sheet.tsx';
import type { SectionProps } from './value-card.tsx';

/**
 * Explains on which data the worth of the portfolio rests. ExplainWorth decides from completeness
 * and change whether something needs attention and shows that in its button; a tap hands the same
 * verdict to WorthSheet, so button and sheet agree in colour and tone. The sheet adds the times of
 * the latest price and exchange rate, which it reads from the store itself. If assets are
 * incomplete, it leads on to the list of them.
 */
interface ExplainWorthProps extends SectionProps {
  change: PortfolioChange;
  windowName: string;
}

/**
 * Coverage counts as full from here on, so a rounding remainder such as 0.9999 raises no warning,
 * while 0.998 does.
 */
const allOfIt = 0.999;

export function ExplainWorth(props: ExplainWorthProps) {
  const t = useTexts();
  const { change, completeness } = props;
  // One of the three is enough. When the change is null its coverage is not looked at, and the
  // sheet leaves out the row for it as well.
  const needsAttention =
    completeness.incomplete.length > 0 ||
    completeness.withoutRate > 0 ||
    (change.change !== null && change.coverage < allOfIt);
  return (
    <IconActionButton
      color={colorOf(needsAttention ? 'warning' : 'success')}
      icon={needsAttention ? 'error_outline' : 'info_outline'}
      label={t('این عدد چطور حساب شده؟', 'How is this number calculated?', 'كيف تم حساب هذا الرقم؟')}
      onPress={() =>
        void showAppSheet<void>((close) => (
          <WorthSheet {...props} needsAttention={needsAttention} onComplete={() => close()} />
        ))
      }
    />
  );
}

/** Of the prices that are held; 0 when there is none. */
const latestPriceAt = () =>
  appStore()
    .get(assetTypesProvider)
    .reduce((latest, { lastFetchedAt }) => Math.max(latest, lastFetchedAt ? Date.parse(lastFetchedAt) : 0), 0);

/**
 * The verdict is passed in and not worked out again; it stays as it was at the tap, like the other
 * figures in these props.
 */
interface WorthSheetProps extends ExplainWorthProps {
  needsAttention: boolean;
  onComplete: () => void;
}

function WorthSheet({ portfolio, completeness, change, windowName, needsAttention, onComplete }: WorthSheetProps) {
  const t = useTexts();
  const ago = useAgo();
  const language = useLanguage();
  const { coverage, incomplete, withoutRate } = completeness;
  const count = (number: number) => formatNumber(number, { language });
  // Takes a part of 1, not of 100: 0.87 is formatted as 87.
  const share = (part: number) => formatPercent(part * 100, language);
  // Read from the store without subscribing: a price that arrives while the sheet is open does not
  // by itself draw it again.
  const priceAt = latestPriceAt();
  // As with the prices, 0 means that no time is known, and the row is then left out; otherwise the
  // sheet would show an age counted from 1970.
  const { at: ratesAt = 0 } = appStore().get(exchangeRatesProvider);
  const assets = portfolio.holdings.length;
  // A row that does not apply is `false` and is filtered out before the list is handed on. The
  // conditions must give a real boolean: a bare `withoutRate &&` would leave a 0 behind, which the
  // filter for `false` lets through.
  const rows: readonly (ExplainRow | false)[] = [
    { label: t('تعداد دارایی', 'Assets', 'عدد الأصول'), value: count(assets) },
    { label: t('کاملی اطلاعات', 'Data completeness', 'اكتمال البيانات'), value: share(coverage) },
    change.change !== null && {
      label: t(`پوشش «${windowName}»`, `“${windowName}” coverage`, `تغطية «${windowName}»`),
      value: share(change.coverage),
    },
    incomplete.length > 0 && {
      label: t('دارایی ناقص', 'Incomplete assets', 'أصول ناقصة'),
      value: count(incomplete.length),
    },
    withoutRate > 0 && { label: t('بدون نرخ تبدیل', 'No conversion rate', 'بلا سعر تحويل'), value: count(withoutRate) },
    priceAt > 0 && {
      label: t('آخرین قیمت', 'Last price update', 'آخر تحديث للأسعار'),
      value: ago(priceAt),
    },
    ratesAt > 0 && {
      label: t('آخرین نرخ ارز', 'Last FX update', 'آخر سعر صرف'),
      value: ago(ratesAt),
    },
  ];
  // The headline speaks of completeness.coverage, the share of the value with full data. The
  // coverage of the change has a row of its own, and the two can differ.
  return (
    <AppSheetFrame title={t('این عدد چطور حساب شده؟', 'How is this number calculated?', 'كيف تم حساب هذا الرقم؟')}>
      <ExplainSheetBody
        accentColor={colorOf(needsAttention ? 'warning' : 'success')}
        headline={
          needsAttention
            ? t(
                `${share(coverage)} از ارزش سبدت داده‌ی کامل دارد؛ بقیه با چیزی که خودت ثبت کرده‌ای حساب شده.`,
                `${share(coverage)} of your portfolio value has complete data; the rest is based on what you entered yourself.`,
                `${share(coverage)} من قيمة محفظتك لديها بيانات كاملة؛ والباقي محسوب بما أدخلته بنفسك.`,
              )
            : t(
                `همه‌ی ${assets} دارایی‌ات قیمت روز و بهای خرید دارند؛ این عدد کامل است.`,
                `All ${assets} of your assets have a current price and a purchase cost; this number is complete.`,
                `كل أصولك الـ${assets} لها سعر حالي وسعر شراء؛ هذا الرقم كامل.`,
              )
        }
        icon={needsAttention ? 'calculate' : 'check_circle_outline'}
        primaryIcon="edit"
        primaryLabel={t('تکمیل اطلاعات', 'Complete the data', 'استكمال البيانات')}
        rows={rows.filter((row) => row !== false)}
        {...(incomplete.length > 0 && {
          // Handed over only when there are incomplete assets. A missing rate or a gap in the
          // change alone also turns the sheet to a warning, but gives no list to go to.
          onPrimary: () => {
            // This sheet closes before the next one opens, so the two do not lie on top of each
            // other.
            onComplete();
            void showIncompleteAssets();
          },
        })}
      />
    </AppSheetFrame>
  );
}
