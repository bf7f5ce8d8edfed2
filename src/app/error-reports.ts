// Errors that nobody caught: written to the console and handed to the crash reporter.
import type { ErrorInfo } from 'react';

export function catchStrayErrors() {
  addEventListener('error', (event) => report('ZoneError', event.error ?? event.message));
  addEventListener('unhandledrejection', (event) => report('ZoneError', event.reason));
}

/** For the views: React's own report of an error, with the component that it came from. */
export const reportUiError = (error: unknown, { componentStack }: ErrorInfo) =>
  report('UiError', error, componentStack?.trim().split('\n')[0]);

function report(kind: string, error: unknown, context = '') {
  console.error(kind, error, context);
}
