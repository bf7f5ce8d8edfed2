// A widget as it would stand on the phone's first screen, with what it would show there now.
import { atom, useAtomValue } from 'jotai';
import { useMemo } from 'react';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { priceBoardProvider } from '#core/money/assets.ts';
import type { PhoneWidget } from '#core/platform/widgets.ts';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { MoodBackdrop } from '#core/ui/motion/mood-backdrop.tsx';
import { toldGlancesOf } from '../../store/glances.ts';
import type { Told } from '../../store/placed.ts';
import { toldReportProvider } from '../../store/report.ts';
import { settingsProvider } from '../../store/settings.ts';
import { WidgetView } from '../widget-view.tsx';

/** Undefined while something of it is being read. */
const toldTo = ({ kind, instanceId = '' }: PhoneWidget) =>
  atom((get): Told | undefined => {
    // What is read below makes up the atom's dependencies, so the preview follows later changes of
    // the settings and of the prices by itself.
    const settings = get(settingsProvider);
    const { value, error } = get(priceBoardProvider);
    // Only a glance reads glances and only a report reads the report, so another kind neither
    // waits for them nor redraws with them. Without an instance the id looked up is the empty
    // string.
    const glance = kind === 'glance' ? toldGlancesOf(get, [instanceId]) : undefined;
    const report = kind === 'report' ? get(toldReportProvider) : undefined;
    const isOwn = kind === 'glance' || kind === 'report';
    // A glance or report counts as read once its data is there, or once the first fetch has
    // failed; prices count once the board has a value or an error. A failure therefore ends the
    // skeleton as well, and the widget is drawn without the missing part.
    const isRead = isOwn ? glance || report || get(firstFetchProvider) === 'failed' : value || error;
    return isRead ? { settings, glance, report } : undefined;
  });

/**
 * Shows the skeleton until the atom tells something, then the same view that draws a real widget.
 * The wrapper is keyed by kind, so changing the kind mounts it anew and plays its entrance again,
 * while another card or asset does not.
 */
export function Preview({ widget }: { widget: PhoneWidget }) {
  const { kind, instanceId, code } = widget;
  // The atom has to stay the same one between renders; made anew each time, it would be subscribed
  // to again on each render, which can go on without end. The code is left out of the dependencies
  // because the atom does not read it; it goes straight to the view.
  const told = useAtomValue(useMemo(() => toldTo({ kind, instanceId }), [kind, instanceId]));
  return (
    <div className="capped-growth relative grid min-h-250 grid-cols-1 items-center overflow-clip rounded-28 border border-border px-18 py-22">
      <MoodBackdrop mood={1} />
      <div
        className={`relative mx-auto w-full animate-pop-in motion-reduce:animate-none ${kind === 'hero' ? 'max-w-220' : 'max-w-360'}`}
        key={kind}
      >
        {told ? (
          <WidgetView told={told} widget={{ kind, instanceId, code }} />
        ) : (
          <SkeletonBar height={200} radius={24} />
        )}
      </div>
    </div>
  );
}
