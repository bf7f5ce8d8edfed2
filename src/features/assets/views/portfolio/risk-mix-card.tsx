// How bold the household's assets are.
import { useAtomValue } from 'jotai';
import { assetRiskLabels } from '#core/model/assets/labels.ts';
import { formatPercent } from '#core/model/format.ts';
import { steadyPortfolioProvider } from '#core/money/assets.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { riskMixOf, riskProfileTexts } from '../../logic/risk-mix.ts';
import { riskColorOf, showRiskLevels } from '../risk.tsx';

/**
 * Draws the same shares twice: as a bar whose segments grow in proportion to their percent, and as
 * a list with the percentages written out. The bar is hidden from screen readers because the list
 * says the same in words. Both walk mix.shares in one order with colours from riskColorOf, so the
 * list works as the legend of the bar.
 */
export function RiskMixCard() {
  const t = useTexts();
  const language = useLanguage();
  // While no portfolio is there yet, an empty list goes in, so riskMixOf has to cope with one.
  const mix = riskMixOf(useAtomValue(steadyPortfolioProvider)?.holdings ?? []);
  // This return has to stay below the hooks, which React needs in the same order on each render.
  if (!mix) return null;
  // Formatted once for all three languages of the closing sentence. That sentence depends on the
  // rounded figure: 0.4 rounds to 0 and hides it, 0.5 rounds to 1 and shows it.
  const unhedged = formatPercent(mix.unhedged, language);
  return (
    <TitledCard
      title={t('ریسک سبد', 'Portfolio risk mix', 'توزيع مخاطر المحفظة')}
      trailing={
        <IconActionButton
          icon="info_outline"
          label={t('سطح ریسک دارایی‌ها', 'Asset risk levels', 'مستويات مخاطر الأصول')}
          onPress={() => void showRiskLevels()}
        />
      }
    >
      <div className="flex flex-col gap-10">
        <div aria-hidden="true" className="flex h-12 overflow-clip rounded-8">
          {mix.shares.map(({ level, percent }) => (
            <span className="min-w-2" key={level} style={{ flexGrow: percent, background: riskColorOf(level) }} />
          ))}
        </div>
        <dl className="flex flex-col gap-6">
          {mix.shares.map(({ level, percent }) => (
            <div className="flex items-center gap-8 text-caption" key={level}>
              <dt className="flex whole-words items-center gap-8">
                <span className="size-8 shrink-0 rounded-full" style={{ background: riskColorOf(level) }} />
                {t(...assetRiskLabels[level])}
              </dt>
              <dd className="font-bold">{formatPercent(percent, language)}</dd>
            </div>
          ))}
        </dl>
        <p className="text-body font-bold">
          {t('پروفایل', 'Profile', 'الملف الشخصي')}: {t(...riskProfileTexts[mix.profile])}
        </p>
        {Math.round(mix.unhedged) > 0 && (
          <p className="text-caption text-text-muted">
            {t(
              `${unhedged} سبدت پوشش تورم نداره`,
              `${unhedged} of your portfolio isn’t inflation-hedged`,
              `${unhedged} من أصولك غير محمية من التضخم`,
            )}
          </p>
        )}
      </div>
    </TitledCard>
  );
}
