// Errors that nobody caught: written to the console and handed to the crash reporter.
import type { ErrorInfo } from 'react';
import { errorMessageOf } from '#core/model/api-error.ts';
import { tr } from '#core/state/language.ts';
import { crashReporter } from '#core/telemetry/index.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { isBuildReplaced, isMissingCode } from './missing-code.ts';

export function catchStrayErrors() {
  // An event without an error is a remark of the browser, not a fault.
  addEventListener('error', ({ error }) => error && report('ZoneError', error, { fatal: true }));
  addEventListener('unhandledrejection', (event) => {
    if (!isMissingCode(event.reason)) return report('ZoneError', event.reason, { fatal: true });
    // A tap asked for a sheet that is not on the device yet.
    event.preventDefault();
    void tellMissingCode();
  });
}

async function tellMissingCode() {
  if (!(await isBuildReplaced())) return showToast({ kind: 'danger', title: errorMessageOf(tr, { kind: 'network' }) });
  // What stands half filled in on the screen is for the person to leave.
  showToast({
    kind: 'info',
    icon: 'refresh',
    title: tr('نسخه‌ی تازه‌ی وارنو آماده است', 'A new version of Varnu is ready', 'إصدار جديد من وارنو جاهز'),
    actionLabel: tr('به‌روزرسانی الان', 'Refresh now', 'تحديث الآن'),
    onPress: () => location.reload(),
    duration: 12_000,
  });
}

/** For the views: React's own report of an error, with the component that it came from. */
export function reportUiError(error: unknown, { componentStack }: ErrorInfo) {
  if (!isMissingCode(error)) report('UiError', error, { context: componentStack?.trim().split('\n')[0] });
}

export function reportFailedStart(error: unknown) {
  report('StartError', error, { fatal: true });
  startFailed();
}

function report(kind: string, error: unknown, details: Parameters<typeof crashReporter.record>[2]) {
  console.error(kind, error);
  crashReporter.record(kind, error, details);
}
