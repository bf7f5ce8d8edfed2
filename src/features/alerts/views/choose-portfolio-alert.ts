// Asks which number of everything that is owned an alert shall watch.
import { alertSourceOf } from '#core/model/alerts/sources.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { type ChoiceOption, showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { alertsOf, alertsProvider, portfolioSources } from '../store/alerts.ts';
import { lookOf } from './looks.ts';
import { openAlertForm, openAlertsOf } from './open.tsx';
import { setAlertText } from './texts.ts';

/**
 * Reads the store directly instead of through a hook, because this runs outside any component. A
 * list that is not there yet counts as empty.
 */
const alertsOn = (source: string) => alertsOf(appStore().get(alertsProvider) ?? [], { source });

export async function choosePortfolioAlert() {
  const source = await showActionSheet({
    title: setAlertText(tr),
    options: portfolioSources.map((key): ChoiceOption<(typeof portfolioSources)[number]> => {
      // Paused alerts are left out of this count only. With three alerts of which one has `faal`,
      // the subtitle says 1; with none, no subtitle is added.
      const active = alertsOn(key).filter(({ faal }) => faal).length;
      return {
        key,
        label: tr(...alertSourceOf(key).label),
        icon: lookOf(key).icon,
        ...(active > 0 && {
          subtitle: tr(`${active} هشدار فعال`, `${active} active`, `${active} نشط`),
        }),
      };
    }),
  });
  if (!source) return;
  // Asks the store again and counts paused alerts too, so a source without a subtitle can still
  // open its list instead of the form.
  if (alertsOn(source).length > 0) void openAlertsOf({ source });
  else void openAlertForm({ draft: { manba: source } });
}
