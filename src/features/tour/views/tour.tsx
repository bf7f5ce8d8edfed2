// A chapter as it is walked through: the light on a control, and the card that explains it.
import { useAtomValue } from 'jotai';
import { useEffect, useEffectEvent, useState } from 'react';
import { onBack, popRoute, type TourChapter } from '#core/navigation/index.ts';
import { currentPageProvider } from '#core/navigation/navigator.ts';
import { useTexts } from '#core/state/language.ts';
import { tabStopsIn } from '#core/ui/fields/tab-stops.ts';
import { say } from '#core/ui/messages/say.tsx';
import { endToast } from '#core/ui/messages/toast.tsx';
import { takeLostFocus } from '#core/ui/pages/lost-focus.ts';
import { findTourTarget, tourEvents } from '#core/ui/pages/tour-target.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import { isInsidePage, patienceFor, stepDoneBy, type Way, withoutTarget } from '../logic/flow.ts';
import { isFilled, noteOf, StepCard } from './step-card.tsx';
import { useKeys } from './use-keys.ts';
import { useTabRound } from './use-tab-round.ts';
import { type Place, useTarget } from './use-target.ts';

interface Stand {
  readonly index: number;
  readonly direction: 1 | -1;
  /** The last step that was seen, to which a vain way back returns. */
  readonly from: number;
}

export type TourEnd = 'finished' | 'skipped';

interface TourProps {
  chapter: TourChapter;
  /** Without a word when the controls of its last steps are not there. */
  onEnd: (how?: TourEnd) => void;
}

export function Tour({ chapter: { steps, route }, onEnd }: TourProps) {
  const t = useTexts();
  const [stand, setStand] = useState<Stand>({ index: 0, direction: 1, from: 0 });
  const [foundCount, setFoundCount] = useState(0);
  const [passed, setPassed] = useState(-1);
  const { index, direction } = stand;
  const step = steps[index]!;
  const isLast = index === steps.length - 1;

  const finish = () => {
    if (step.returnsBack) popRoute();
    onEnd('finished');
  };
  const go = (next: number) => {
    tick();
    // It would lie over what the next step points at.
    endToast();
    setPassed(-1);
    if (next >= steps.length) finish();
    else setStand({ index: next, direction: next < index ? -1 : 1, from: index });
  };
  const follow = (way: Way) => {
    if (way === 'skipped') onEnd('skipped');
    else if (way === 'over') onEnd();
    else setStand({ index: way, direction: way === stand.from ? 1 : direction, from: stand.from });
  };
  const sight = useTarget({
    step,
    isOver: passed >= 0,
    patience: patienceFor(steps, index, stand.from, foundCount > 0),
    onFound: () => {
      setFoundCount((count) => count + 1);
      // The focus stays in the field: nothing else would read out what the card says.
      if (step.input) say([step.title, step.text, noteOf(step, isFilled(step), t)].filter(Boolean).join(' – '));
    },
    onMissing: () => (passed >= 0 ? go(passed + 1) : follow(withoutTarget(steps, index, direction, stand.from))),
  });

  const noteEvent = useEffectEvent((event: Parameters<typeof stepDoneBy>[2]) => {
    const done = stepDoneBy(steps, index, event);
    if (done === index) go(index + 1);
    else if (done > index) setPassed(done);
  });
  useEffect(() => tourEvents.listen((event) => noteEvent(event)), []);

  useEndWhenLeft(route.split('?')[0]!, isInsidePage(steps, index) || step.opensPage === true, () => onEnd('skipped'));
  const stepBack = useEffectEvent(() => {
    if (step.returnsBack && isLast) finish();
    else onEnd('skipped');
    return true;
  });
  // Anew with each control that was found: a form that opened meanwhile would take the way back for itself.
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => onBack(() => stepBack()), [foundCount]);
  // Whoever is at the keyboard goes on from what was spoken of last.
  const leaveFocus = useEffectEvent(() => {
    if (document.activeElement !== document.body) return;
    tabStopsIn(step.target && findTourTarget(step.target))[0]?.focus({ preventScroll: true });
    takeLostFocus();
  });
  useEffect(() => () => leaveFocus(), []);

  useKeys(({ key }) => {
    // It belongs to whatever lies over the control.
    if (key !== 'Escape' || sight === 'covered') return false;
    return stepBack();
  });

  const isInteractive = step.waitsFor !== undefined || step.input !== undefined;
  useTabRound(step);
  const place = typeof sight === 'object' ? sight : undefined;
  if (step.target && !place) return null;
  return (
    <div
      className={`fixed inset-0 z-65 ${isInteractive ? 'pointer-events-none' : ''}`}
      data-react-aria-top-layer="true"
    >
      <Light dim={step.input ? 0.45 : isInteractive ? 0.25 : 0.64} color={step.color} place={place} />
      {/* For a finger; the keyboard has "Next". */}
      {!isInteractive && !step.isWelcome && (
        <div aria-hidden className="absolute inset-0" onClick={() => go(index + 1)} />
      )}
      <StepCard
        count={steps.length}
        index={index}
        isInteractive={isInteractive}
        key={index}
        onBack={index > 0 ? () => go(index - 1) : undefined}
        onClose={() => onEnd('skipped')}
        onNext={() => go(index + 1)}
        place={place}
        step={step}
      />
    </div>
  );
}

/** Somebody who goes elsewhere on their own has left the tour, too. */
function useEndWhenLeft(route: string, mayBeElsewhere: boolean, onLeft: () => void) {
  const path = useAtomValue(currentPageProvider)?.path;
  const [wasThere, setThere] = useState(false);
  const left = useEffectEvent(onLeft);
  useEffect(() => {
    const isBelow = path?.startsWith(`${route}/`);
    if (path === route) setThere(true);
    else if (wasThere && !(mayBeElsewhere && isBelow)) left();
  }, [path, route, wasThere, mayBeElsewhere]);
}

/** Everything but the control is dimmed; without a control all is. */
function Light({
  place,
  dim,
  color = colorOf('primary'),
}: {
  place?: Place | undefined;
  dim: number;
  color?: string | undefined;
}) {
  const shade = `rgb(0 0 0 / ${dim})`;
  if (!place?.height) return <div className="absolute inset-0" style={{ background: shade }} />;
  const { top, left, width, height } = place;
  return (
    <div
      className="pointer-events-none absolute rounded-16"
      style={{ top, left, width, height, boxShadow: `0 0 0 200vmax ${shade}`, outline: `2.5px solid ${color}` }}
    >
      <div className="size-full animate-glow rounded-16 bg-white/20" style={{ boxShadow: `0 0 8px 6px ${color}` }} />
    </div>
  );
}
