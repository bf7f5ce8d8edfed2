// What the app tells its developers: errors, events and how often screens are shown. Nothing here can fail its caller.
import { dayNumber } from '#core/model/day-number.ts';
import type { KeyValueStore } from '#core/platform/key-value-store.ts';
import { now } from '#core/platform/phone.ts';
import { CrashReporter } from './crash-reporter.ts';
import { type EventProps, EventQueue } from './event-queue.ts';
import { ScreenCounter } from './screen-counter.ts';

export const crashReporter = new CrashReporter();
export const screenCounter = new ScreenCounter();
const eventQueue = new EventQueue();

export const trackEvent = (name: string, props?: EventProps) => eventQueue.add(name, props);

const lastDays = new Map<string, number>();

/** For what tells on how many days the app is used, not how often. */
export function trackDailyEvent(name: string, props?: EventProps) {
  const event = `${name} ${JSON.stringify(props)}`;
  const today = dayNumber(now());
  if (lastDays.get(event) !== today) trackEvent(name, props);
  lastDays.set(event, today);
}

const reports = [crashReporter, screenCounter, eventQueue];

/** Takes over what the last run could not send. */
export function loadTelemetry(preferences: KeyValueStore) {
  for (const report of reports) report.load(preferences);
}

/** Begins to send; needs the app's store with its start-up values. */
export function startTelemetry() {
  for (const report of reports) report.attach();
}
