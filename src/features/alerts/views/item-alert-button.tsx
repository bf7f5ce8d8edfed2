// The bell beside a number: sets an alert on it, or shows those that it has.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { Hoshdar } from '#core/model/records/hoshdar.ts';
import type { Slots } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { CountBadge } from '#core/ui/cards/count-badge.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { colorOf, readableColorOf } from '#core/ui/theme/palette.ts';
import { alertsOf, alertsProvider } from '../store/alerts.ts';
import { openAlertForm, openAlertsOf } from './open.tsx';
import { setAlertText } from './texts.ts';

/**
 * One shared list, so that the fallback is the same object on each render.
 */
const noAlerts: readonly Hoshdar[] = [];

/** Nothing for somebody who may neither set alerts nor see any here. */
export function ItemAlertButton({ heroColor, ...item }: Slots['watchedNumber']) {
  const t = useTexts();
  // `item` is the slot's props without `heroColor`. The same object selects the alerts here and is
  // handed on to the sheet that lists them.
  const alerts = alertsOf(useAtomValue(alertsProvider) ?? noAlerts, item);
  const mayCreate = useAtomValue(permissionSetProvider).allows('hoshdar_create');
  const active = alerts.filter(({ faal }) => faal).length;
  // Stands below the hooks, which must run in the same order on each render. Whoever may not
  // create alerts still gets the bell if there are some to look at.
  if (alerts.length === 0 && !mayCreate) return null;
  const icon = active > 0 ? 'notifications_active' : 'add_alert';
  // The number appears from two on; for a single active alert the changed icon is enough.
  // Otherwise this is `false`, which React draws as nothing.
  const badge = active > 1 && <CountBadge color={readableColorOf('primary')} count={active} />;
  // Goes by all alerts, not by the active ones, so a number with only paused alerts opens its
  // list. A new draft takes the first of the ids, or null where there is none.
  const open = () => {
    tick();
    if (alerts.length > 0) void openAlertsOf(item);
    else void openAlertForm({ draft: { manba: item.source, marjaId: item.ids?.[0] ?? null } });
  };
  if (!heroColor) {
    return (
      <IconActionButton
        badge={badge}
        icon={icon}
        label={setAlertText(t)}
        onPress={open}
        {...(active > 0 && { color: colorOf('primary') })}
      />
    );
  }
  // Here the badge is laid over the button by hand. It ignores the pointer, so that a tap on the
  // number still reaches the button beneath.
  return (
    <span className="relative flex">
      <AppButton color={heroColor} icon={icon} iconOnly label={setAlertText(t)} onPress={open} variant="tertiary" />
      {badge && <span className="pointer-events-none absolute -end-4 -top-6">{badge}</span>}
    </span>
  );
}
