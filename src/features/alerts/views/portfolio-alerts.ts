// The bell in the header of a page about everything that is owned.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { useTexts } from '#core/state/language.ts';
import type { ToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { activeAlertsProvider, alertsOf, portfolioSources } from '../store/alerts.ts';
import { setAlertText } from './texts.ts';

/**
 * The chooser is imported on the first press, so a page that only shows the bell does not load it.
 */
const choose = async () => (await import('./choose-portfolio-alert.ts')).choosePortfolioAlert();

/** Empty for somebody who may not set alerts. */
export function usePortfolioAlertAction(): readonly ToolbarAction[] {
  const t = useTexts();
  const alerts = useAtomValue(activeAlertsProvider) ?? [];
  const mayCreate = useAtomValue(permissionSetProvider).allows('hoshdar_create');
  // One source with an alert is enough to light the bell. It looks at `activeAlertsProvider`, not
  // at the full list that the chooser reads.
  const isWatched = portfolioSources.some((source) => alertsOf(alerts, { source }).length > 0);
  // Returns only after the hooks, so that their order stays the same if the permission changes
  // while the page is open.
  if (!mayCreate) return [];
  return [
    {
      icon: isWatched ? 'notifications_active' : 'add_alert',
      label: setAlertText(t),
      onPress: () => void choose(),
      ...(isWatched && { color: colorOf('primary') }),
    },
  ];
}
