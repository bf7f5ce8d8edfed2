// What the app's advice goes by, and where to put it right.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { insightsProvider } from '#core/live/insights.ts';
import { goToRoute, openKind, pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { GroupedListCard } from '#core/ui/lists/grouped-list-card.tsx';
import { PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { FinancialProfileName } from '#features/insights/index.ts';
import type { SettingsRow } from './catalogue.tsx';
import { SettingsRowTile } from './settings-row-tile.tsx';

/**
 * Builds a short menu of up to three rows that lead to the person's financial profile, facts and
 * categories. Each row has its own condition: the first waits for a value from insightsProvider,
 * the other two depend on permissions. Rows whose condition fails leave no tile behind.
 */
export function FinancialDetailsScreen() {
  const t = useTexts();
  const { allows } = useAtomValue(permissionSetProvider);
  // Only undefined counts as unknown here. The row appears by itself once a value arrives, because
  // the provider is subscribed to.
  const isProfileKnown = useAtomValue(insightsProvider).value !== undefined;
  // A failed condition leaves false in its place, which the map below passes on and React draws as
  // nothing. With only 'assistant_chat' allowed and no insights yet, the array is false, facts,
  // false, and one tile is shown.
  const rows: readonly (SettingsRow | false)[] = [
    isProfileKnown && {
      id: 'profile',
      icon: 'insights',
      title: t('پروفایل مالی من', 'My financial profile', 'ملفي المالي'),
      Value: FinancialProfileName,
      onPress: () => void openKind('sheet:profile'),
    },
    allows('assistant_chat') && {
      id: 'facts',
      icon: 'fact_check',
      title: t('اطلاعات مالی من', 'My financial info', 'معلوماتي المالية'),
      onPress: () => void pushRoute('/app/financial-facts'),
    },
    allows('transaction_category_menu') && {
      id: 'needs',
      icon: 'rule',
      title: t('ضروری یا دلخواه؟', 'Need or want?', 'ضروري أم اختياري؟'),
      onPress: () => goToRoute('/app/categories'),
    },
  ];
  return (
    <div className="min-h-full px-16 pb-safe-24">
      <PageTopBar title={t('مشخصات مالی', 'Financial details', 'التفاصيل المالية')} />
      <GroupedListCard>{rows.map((row) => row && <SettingsRowTile key={row.id} row={row} />)}</GroupedListCard>
    </div>
  );
}
