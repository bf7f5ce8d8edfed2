// How the people come and go, above the list; some figures are filters of it.
import { useAtomValue } from 'jotai';
import { formatPercent } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { ProgressRing } from '#core/ui/charts/progress-ring.tsx';
import { ShareBar } from '#core/ui/charts/share-bar.tsx';
import { AnimatedNumber } from '#core/ui/motion/animated-number.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { type PageFilters, PulseCard, PulseChip } from '../../../common/index.ts';
import { userCountsProvider } from '../../store/user-counts.ts';
import { RoleShares } from '../role-shares.tsx';
import { statusNames } from './user-filters.ts';

/**
 * Shows figures from userCountsProvider, not from the rows of the list. The chips for active,
 * disabled and never signed in also set the status filter of the page through choose, while the
 * chip for newcomers is just a figure.
 */
export function UserPulse({ chosen: { status }, choose }: PageFilters) {
  const t = useTexts();
  const language = useLanguage();
  const colors = useColors();
  const counts = useAtomValue(userCountsProvider);
  // Also guards the division below, as 0 / 0 would give NaN for the ring and the percentage. The
  // hooks stay above this return so that their order is the same at each render.
  if (!counts || counts.total === 0) return null;
  const { total, active, disabled, newLast30, activeLast30, neverLoggedIn, byRole } = counts;
  // A fraction for the ring, multiplied by 100 for the text: 30 active people out of 120 give 0.25
  // and are written as 25 percent.
  const share = activeLast30 / total;
  // Makes the props that a filtering chip shares with the others, ready to be spread. As status is
  // a single value, no two of these chips are selected at once: with 'active' in force, pressing
  // disabled replaces it. The type of key keeps a chip from asking for a status without a name in
  // statusNames.
  const filter = (key: keyof typeof statusNames) => ({
    label: t(...statusNames[key]),
    // The one that is in force goes with a second tap.
    onPress: () => choose('status', status === key ? undefined : key),
    selected: status === key,
  });
  // The chip for people who never signed in is left out at zero; the other three stay, even with
  // 0. The bar sets active against disabled, whereas the ring measures activity within 30 days.
  return (
    <PulseCard
      icon="groups"
      title={t('نبض کاربران', 'User pulse', 'نبض المستخدمين')}
      total={total}
      totalLabel={t('کل کاربران', 'Total users', 'إجمالي المستخدمين')}
    >
      <div className="flex flex-wrap items-center gap-12">
        <ProgressRing color={colors.info} progress={share} size={54} strokeWidth={6}>
          <span className="text-label-medium font-bold text-info">{formatPercent(share * 100, language)}</span>
        </ProgressRing>
        <div className="min-w-0 flex-1 basis-[7rem]">
          <p className="text-body font-bold">{t('فعالیت', 'Engagement', 'التفاعل')}</p>
          <p className="text-caption text-text-muted">{t('فعال در ۳۰ روز', 'Active in 30 days', 'نشط خلال ٣٠ يومًا')}</p>
        </div>
        <AnimatedNumber className="text-title font-black text-info" value={activeLast30} />
      </div>
      <ShareBar
        parts={[
          { key: 'active', value: active, color: colorOf('success') },
          { key: 'disabled', value: disabled, color: colorOf('danger') },
        ]}
      />
      <div className="flex flex-wrap gap-8">
        <PulseChip {...filter('active')} icon="person_outline" tone="success" value={active} />
        <PulseChip {...filter('disabled')} icon="person_off" tone="danger" value={disabled} />
        {neverLoggedIn > 0 && (
          <PulseChip {...filter('neverLoggedIn')} icon="no_accounts" tone="warning" value={neverLoggedIn} />
        )}
        <PulseChip
          icon="trending_up"
          label={t('تازه‌وارد (۳۰ روز)', 'New (30 days)', 'جديد (٣٠ يومًا)')}
          tone="primary"
          value={newLast30}
        />
      </div>
      <RoleShares byRole={byRole} />
    </PulseCard>
  );
}
