// Tells the phone's widgets what to show: once changes have settled, only what is new, and nothing that no widget needs.
import { type Atom, atom } from 'jotai';
import { left, now, resumed } from '#core/platform/phone.ts';
import { type PhoneWidget, tellWidgets } from '#core/platform/widgets.ts';
import { type AppStore, appStore } from '#core/state/app-store.ts';
import { todayProvider } from '#core/state/today.ts';
import { toldGlancesProvider } from './glances.ts';
import { placedProvider } from './placed.ts';
import { toldReportProvider } from './report.ts';
import { settingsProvider } from './settings.ts';

interface News {
  readonly name: Parameters<typeof tellWidgets>[0];
  readonly isFor: (widget: PhoneWidget) => boolean;
  /** Undefined while it is being read. */
  readonly content: Atom<object | undefined>;
  /** By which the phone sees how old it is. */
  readonly stamp: () => object;
}

const news: readonly News[] = [
  { name: 'settings', isFor: () => true, content: settingsProvider, stamp: () => ({}) },
  {
    name: 'glance',
    isFor: ({ kind }) => kind === 'glance',
    content: toldGlancesProvider,
    stamp: () => ({ generatedAt: localTime(now()) }),
  },
  {
    name: 'report',
    isFor: ({ kind }) => kind === 'report',
    content: toldReportProvider,
    stamp: () => ({ pushedAt: now() }),
  },
];

/** "2026-12-31T09:30:00.000", by the clock of the phone. */
const localTime = (time: number) =>
  new Date(time - new Date(time).getTimezoneOffset() * 60_000).toISOString().replace('Z', '');

const settling = 2000;

/** Until the returned function is called. */
export function keepWidgetsTold(store: AppStore): () => void {
  const stops = news.map((one) => keepTold(store, one));
  return () => {
    for (const stop of stops) stop();
  };
}

function keepTold(store: AppStore, { name, isFor, content, stamp }: News): () => void {
  const isWanted = atom((get) => get(placedProvider).some(isFor));
  // Told again each day: else the phone would take for old what is still true.
  const wanted = atom((get) => (get(isWanted) ? { day: get(todayProvider), content: get(content) } : undefined));
  let told: string | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const tell = () => {
    clearTimeout(timer);
    const latest = store.get(wanted);
    // Nothing of somebody who has left may come back.
    if (!latest?.content || store !== appStore()) return;
    const text = JSON.stringify(latest);
    if (text !== told && tellWidgets(name, { ...latest.content, ...stamp() })) told = text;
  };
  const tellSoon = () => {
    clearTimeout(timer);
    // The first time somebody waits for it.
    timer = setTimeout(tell, told === undefined ? 0 : settling);
  };
  const stops = [store.sub(wanted, tellSoon), left.listen(tell), resumed.listen(tellSoon)];
  tellSoon();
  return () => {
    clearTimeout(timer);
    for (const stop of stops) stop();
  };
}
