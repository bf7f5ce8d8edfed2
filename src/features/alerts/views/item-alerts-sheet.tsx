// The alerts that watch one number, with the way to another one.

import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { WatchedItem } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { useCloseSheet } from '#core/ui/messages/sheets.ts';
import { alertsOf, alertsProvider } from '../store/alerts.ts';
import { AlertRow } from './alert-row.tsx';
import { type AlertFormOptions, openAlertForm } from './open.tsx';
import { newAlertText } from './texts.ts';

export function ItemAlertsSheet({ item }: { item: WatchedItem }) {
  const t = useTexts();
  const close = useCloseSheet();
  // Subscribed to, not handed in by the opener, so an alert that is changed or removed while the
  // sheet is open shows at once.
  const alerts = alertsOf(useAtomValue(alertsProvider) ?? [], item);
  // Governs only the button for a new alert. The rows stay pressable without this permission and
  // open the form on the alert that exists.
  const mayCreate = useAtomValue(permissionSetProvider).allows('hoshdar_create');
  // Both ways to the form pass through here. This sheet is closed first, so that the form takes
  // its place instead of being stacked on it; the result of the form is not awaited.
  const openForm = (options: AlertFormOptions) => {
    close();
    void openAlertForm(options);
  };
  return (
    <AppSheetFrame title={t('هشدارهای این مورد', 'Alerts for this', 'تنبيهات هذا العنصر')}>
      <div className="flex flex-col gap-14">
        {mayCreate && (
          <AppButton
            fullWidth
            icon="add_alert"
            label={newAlertText(t)}
            onPress={() => openForm({ draft: { manba: item.source, marjaId: item.ids?.[0] ?? null } })}
          />
        )}
        <div>
          {alerts.map((alert) => (
            <AlertRow alert={alert} key={alert.id} onPress={() => openForm({ alert })} />
          ))}
        </div>
      </div>
    </AppSheetFrame>
  );
}
