// What the app tells its developers: errors, events and how often screens are shown. Nothing here can fail its caller.
import type { KeyValueStore } from '#core/platform/key-value-store.ts';
import { CrashReporter } from './crash-reporter.ts';
import { type EventProps, EventQueue } from './event-queue.ts';
import { ScreenCounter } from './screen-counter.ts';

export const crashReporter = new CrashReporter();
export const screenCounter = new ScreenCounter();
const eventQueue = new EventQueue();

export const trackEvent = (name: string, props?: EventProps) => eventQueue.add(name, props);

const reports = [crashReporter, screenCounter, eventQueue];

/** Takes over what the last run could not send. */
export function loadTelemetry(preferences: KeyValueStore) {
  for (const report of reports) report.load(preferences);
}

/** Begins to send; needs the app's store with its start-up values. */
export function startTelemetry() {
  for (const report of reports) report.attach();
}
