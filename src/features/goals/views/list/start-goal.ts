// The one way in which the page of goals begins a new one: with a ready-made one, where the server offers some.
import { pushRoute } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { goalTemplatesProvider } from '../../store/templates.ts';
import { openOwnGoal } from '../templates/own-goal.ts';

export function startGoal() {
  const { value: templates } = appStore().get(goalTemplatesProvider);
  void (templates?.length ? pushRoute('/app/hadaf/new') : openOwnGoal());
}
