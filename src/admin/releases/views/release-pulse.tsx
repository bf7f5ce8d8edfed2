// How the releases stand as a whole, and which one each audience is offered.
import { useAtomValue } from 'jotai';
import { useTexts } from '#core/state/language.ts';
import { ShareBar } from '#core/ui/charts/share-bar.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { PulseCard, PulseChip, type PulseChipProps } from '../../common/index.ts';
import { releaseCountsProvider } from '../store/release-counts.ts';
import { activeName, audienceNames } from './texts.ts';

/**
 * Shows figures that releaseCountsProvider has already worked out; apart from the inactive share,
 * nothing is counted here.
 */
export function ReleasePulse() {
  const t = useTexts();
  const counts = useAtomValue(releaseCountsProvider);
  // Nothing is drawn before the counts are there, nor for an empty list. From here on total is
  // above zero, so the bar has something to divide.
  if (!counts || counts.total === 0) return null;
  const { total, active, force, latestVersion, latestActive } = counts;
  // Gives the value and colour of an audience's chip. An empty version means that no release is
  // offered, and the forced flag then plays no part: '2.4.0' with true gives 2.4.0 in the warning
  // tone, '2.4.0' with false the success tone, and '' with either gives None, muted.
  const offered = (version: string, isForced: boolean): Pick<PulseChipProps, 'value' | 'tone'> =>
    version
      ? { value: version, tone: isForced ? 'warning' : 'success' }
      : { value: t('هیچ‌کدام', 'None', 'لا شيء'), tone: 'textMuted' };
  // The two parts of the bar add up to the total: of 5 releases with 2 active, they are 2 and 3.
  // The forced chip goes away at zero, while the active chip stays and shows the 0, which the line
  // at the bottom then puts into words. The latest chip turns to danger when the newest release is
  // not active, since its number alone would suggest that users already get it. The two audience
  // chips take their values last, through the spread, so offered decides both value and tone.
  return (
    <PulseCard
      icon="android"
      title={t('نبض انتشار', 'Release pulse', 'نبض الإصدارات')}
      total={total}
      totalLabel={t('کل نسخه‌ها', 'Total releases', 'إجمالي الإصدارات')}
    >
      <ShareBar
        parts={[
          { key: 'active', value: active, color: colorOf('success') },
          { key: 'inactive', value: total - active, color: colorOf('border') },
        ]}
      />
      <div className="flex flex-wrap gap-8">
        <PulseChip icon="check_circle_outline" label={t(...activeName)} tone="success" value={active} />
        {force > 0 && (
          <PulseChip icon="priority_high" label={t('اجباری', 'Forced', 'إلزامي')} tone="warning" value={force} />
        )}
        {latestVersion && (
          <PulseChip
            icon="new_releases"
            label={t('آخرین', 'Latest', 'الأحدث')}
            tone={latestActive ? 'primary' : 'danger'}
            value={latestVersion}
          />
        )}
        <PulseChip
          icon="storefront"
          label={t(...audienceNames.store)}
          {...offered(counts.storeVersion, counts.storeForce)}
        />
        <PulseChip
          icon="download"
          label={t(...audienceNames.direct)}
          {...offered(counts.directVersion, counts.directForce)}
        />
      </div>
      {active === 0 && (
        <p className="flex items-center gap-6 text-caption font-semibold text-danger">
          <Icon name="error_outline" size={15} />
          {t('هیچ نسخه‌ی فعالی نیست', 'No active release', 'لا يوجد إصدار نشط')}
        </p>
      )}
    </PulseCard>
  );
}
