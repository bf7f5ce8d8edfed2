// Errors that nobody caught: written to the console and handed to the crash reporter.
import type { ErrorInfo } from 'react';
import { crashReporter } from '#core/telemetry/index.ts';

export function catchStrayErrors() {
  // An event without an error is a remark of the browser, not a fault.
  addEventListener('error', ({ error }) => error && report('ZoneError', error, { fatal: true }));
  addEventListener('unhandledrejection', (event) => report('ZoneError', event.reason, { fatal: true }));
}

/** For the views: React's own report of an error, with the component that it came from. */
export const reportUiError = (error: unknown, { componentStack }: ErrorInfo) =>
  report('UiError', error, { context: componentStack?.trim().split('\n')[0] });

export function reportFailedStart(error: unknown) {
  report('StartError', error, { fatal: true });
  startFailed();
}

function report(kind: string, error: unknown, details: Parameters<typeof crashReporter.record>[2]) {
  console.error(kind, error);
  crashReporter.record(kind, error, details);
}
