// The level of risk of an asset, wherever it stands, and what the levels mean.
import { Button } from 'react-aria-components/Button';
import { assetRiskLabels } from '#core/model/assets/labels.ts';
import type { AssetRisk } from '#core/model/enums.ts';
import { formatRoughPercent } from '#core/model/format.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { type AppBadgeVariant, StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import { riskLevels } from '../logic/risk-mix.ts';

/**
 * Mixed by CSS: 65% danger leaves 35% warning. The result is an expression for a style, not a
 * plain colour value that code could take apart.
 */
const orange = `color-mix(in srgb, ${colorOf('danger')} 65%, ${colorOf('warning')})`;

/**
 * Five levels share three variants, so risk_free and low look alike as chips apart from their
 * label, as do high and very_high. The color is finer and differs for each level: low, for
 * instance, is 60% success and 40% warning. As a full Record, it doesn't compile until a new level
 * has its look.
 */
const looks: Readonly<Record<AssetRisk, { readonly variant: AppBadgeVariant; readonly color: string }>> = {
  risk_free: { variant: 'success', color: colorOf('success') },
  low: { variant: 'success', color: `color-mix(in srgb, ${colorOf('success')} 60%, ${colorOf('warning')})` },
  medium: { variant: 'warning', color: colorOf('warning') },
  high: { variant: 'danger', color: orange },
  very_high: { variant: 'danger', color: colorOf('danger') },
};

/**
 * For places that show a level without a chip, such as the dots in RiskLevelsSheet.
 */
export const riskColorOf = (level: AssetRisk) => looks[level].color;

/**
 * Calls a hook, so it has to be rendered as a component and not called like a function. It does
 * nothing on a tap; RiskChip wraps it in a button for that.
 */
export const RiskMark = ({ level }: { level: AssetRisk }) => (
  <StatusChip icon="shield" label={useTexts()(...assetRiskLabels[level])} variant={looks[level].variant} />
);

/** A tap says what the level means. */
export function RiskChip({ type: { riskLevel, inflationHedge } }: { type: AssetType }) {
  const t = useTexts();
  // The warning is only for levels that sound harmless. A risk_free type without a hedge gets it,
  // a low one with a hedge doesn't, and from medium upwards it is left out whatever the hedge.
  const losesToInflation = !inflationHedge && (riskLevel === 'risk_free' || riskLevel === 'low');
  return (
    <span className="inline-flex flex-col items-start gap-2">
      <Button className="relative rounded-full before:absolute before:-inset-8" onPress={() => void showRiskLevels()}>
        <RiskMark level={riskLevel} />
      </Button>
      {losesToInflation && (
        <span className="text-label-small opacity-85">
          {t('بدون پوشش تورم', 'No inflation hedge', 'بلا تغطية تضخمية')}
        </span>
      )}
    </span>
  );
}

/** How far the price of a fund is from what the fund owns. */
export function NavPremiumChip({ percent }: { percent: number | null }) {
  // Both hooks run before the return for null, because React needs the same hooks in the same
  // order at every render, also when percent changes between null and a number.
  const t = useTexts();
  const language = useLanguage();
  if (percent === null) return null;
  const size = formatRoughPercent(percent, language);
  // Zero counts as a premium. A price above what the fund owns is shown as a warning and one below
  // it as a success, so 4 gives the warning chip and -4 the other.
  return percent >= 0 ? (
    <StatusChip label={t(`حباب ${size}`, `Premium ${size}`, `علاوة ${size}`)} variant="warning" />
  ) : (
    <StatusChip label={t(`${size} زیر NAV`, `${size} below NAV`, `${size} أقل من NAV`)} variant="success" />
  );
}

/**
 * Each triple holds Persian, English and Arabic in the order in which t takes them, as it is
 * spread into the call. The percentages are part of the sentences, so a changed limit has to be
 * changed in all three languages. The note at the end of RiskLevelsSheet repeats the point about
 * inflation made under risk_free and should keep agreeing with it.
 */
const meanings: Readonly<Record<AssetRisk, TextTriple>> = {
  risk_free: [
    'ارزش اسمی تضمینی و نوسان صفر؛ اما اگر پوشش تورم ندارد، قدرت خریدش هر سال کم می‌شود.',
    'Guaranteed nominal value and zero volatility — but without inflation protection, its purchasing power shrinks every year.',
    'قيمة اسمية مضمونة وتقلب صفري؛ لكن دون تغطية تضخمية، تتراجع قوتها الشرائية كل عام.',
  ],
  low: [
    'نوسان سالانه کمتر از حدود ۲۰٪، نقدشوندگی بالا، احتمال زیان دائمی نزدیک صفر.',
    'Annual volatility under roughly 20%, high liquidity, near-zero chance of permanent loss.',
    'تقلب سنوي أقل من نحو ٢٠٪، سيولة عالية، واحتمال خسارة دائمة يقارب الصفر.',
  ],
  medium: [
    'نوسان حدود ۲۰ تا ۴۰٪؛ امکان زیان چندماهه، ولی با بازیابی تاریخی.',
    'Volatility of roughly 20–40%; losses lasting several months are possible, but with a history of recovery.',
    'تقلب يتراوح بين ٢٠ و٤٠٪ تقريبًا؛ احتمال خسارة لعدة أشهر، لكن مع سجل تعافٍ سابق.',
  ],
  high: [
    'نوسان بالای حدود ۴۰٪؛ امکان افت ۵۰٪ و بیشتر.',
    'Volatility above roughly 40%; drops of 50% or more are possible.',
    'تقلب يتجاوز ٤٠٪ تقريبًا؛ احتمال انخفاض بنسبة ٥٠٪ أو أكثر.',
  ],
  very_high: [
    'اهرم، نکول یا نبود بازار ثانویه؛ امکان از دست رفتن بخش عمده‌ی سرمایه.',
    'Leverage, default risk, or no secondary market — most of the capital could be lost.',
    'رافعة مالية أو مخاطر تعثر أو غياب سوق ثانوية؛ احتمال فقدان معظم رأس المال.',
  ],
};

/**
 * A function of its own, so that any view can open the explanation without rendering a chip. The
 * sheet gives back no answer, hence void.
 */
export const showRiskLevels = () => showAppSheet<void>(() => <RiskLevelsSheet />);

/**
 * The rows follow the order of riskLevels, and each joins three tables by its level: the label,
 * the meaning and the colour. A level missing from riskLevels would be left out here without an
 * error, although the tables themselves have to be complete.
 */
function RiskLevelsSheet() {
  const t = useTexts();
  return (
    <AppSheetFrame title={t('سطح ریسک دارایی‌ها', 'Asset risk levels', 'مستويات مخاطر الأصول')}>
      <ul className="flex flex-col gap-14">
        {riskLevels.map((level) => (
          <li className="flex gap-10" key={level}>
            <span className="mt-6 size-10 shrink-0 rounded-full" style={{ background: riskColorOf(level) }} />
            <div>
              <h3 className="text-body font-bold">{t(...assetRiskLabels[level])}</h3>
              <p className="text-caption text-text-secondary">{t(...meanings[level])}</p>
            </div>
          </li>
        ))}
      </ul>
      <p className="mt-16 flex gap-10 rounded-12 bg-warning/10 p-12 text-caption">
        <Icon className="text-warning" name="info_outline" size={18} />
        {t(
          '«بدون ریسک» فقط یعنی نوسانِ ارزش اسمی صفر است، نه اینکه از تورم در امان است — اگر پوشش تورم ندارد، قدرت خریدش هرسال کم می‌شود.',
          '“Risk-free” only means zero volatility in nominal value — not that it is safe from inflation. Without inflation protection, its purchasing power still shrinks every year.',
          '«بلا مخاطرة» يعني فقط تقلبًا صفريًا في القيمة الاسمية، لا أنها آمنة من التضخم؛ فبلا تغطية تضخمية تتراجع قوتها الشرائية كل عام.',
        )}
      </p>
    </AppSheetFrame>
  );
}
