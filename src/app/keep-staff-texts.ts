// Texts of the office that were left on this device are sent although nobody opens the console. It is fetched only for them.
import type { AppEffect } from '#core/navigation/index.ts';
import { whenReachable } from '#core/network/index.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { untilLoaded } from './until-loaded.ts';

/** In the names under which the editors keep what is not sent yet. */
const mark = '.editor.backup.';

export const keepStaffTexts: AppEffect = (store) => {
  const stops: (() => void)[] = [];
  let isOver = false;
  const begin = async () => {
    if (
      !store
        .get(kvStoreProvider)
        .keys()
        .some((key) => key.includes(mark))
    )
      return;
    stopWaiting();
    const areas = Object.values(await untilLoaded(() => import('./staff-areas.ts')));
    if (isOver) return;
    for (const effect of areas.flatMap(({ effects = [] }) => effects)) stops.push(effect(store) ?? (() => {}));
  };
  const stopWaiting = whenReachable(store, () => void begin());
  void begin();
  return () => {
    isOver = true;
    stopWaiting();
    for (const stop of stops) stop();
  };
};
