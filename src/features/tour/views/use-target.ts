// Follows the control that a step points at: it may appear late, move, lie under something, or go away.
import { useEffect, useEffectEvent, useState } from 'react';
import { bottomBarHiddenProvider } from '#core/navigation/bottom-bar.ts';
import type { TourStep } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { findTourTarget } from '#core/ui/pages/tour-target.tsx';
import { reducesMotion } from '#core/ui/theme/motion.ts';

export interface Place {
  readonly top: number;
  readonly left: number;
  readonly width: number;
  readonly height: number;
  /** Where the buttons at the foot of its form begin, or the screen ends. */
  readonly floor: number;
}

const room = 8;

const footButtons = '[data-tour$=".save"] > *, [data-tour$=".wizardNext"] > *';

function placeOf(target: Element): Place {
  const { top, left, width, height } = target.getBoundingClientRect();
  const foot = target.closest('[role="dialog"]')?.querySelector(footButtons)?.getBoundingClientRect().top;
  return {
    floor: Math.round(Math.min(foot ?? innerHeight, innerHeight)),
    top: Math.round(top - room),
    left: Math.round(left - room),
    width: Math.round(width + 2 * room),
    height: Math.round(Math.min(height + 2 * room, innerHeight * 0.6)),
  };
}

/** Another sheet lies over the page or the sheet that holds it. */
function isCovered(target: Element | undefined): boolean {
  const sheets = [...document.querySelectorAll('[role="dialog"], [role="alertdialog"], [role="listbox"]')];
  const top = sheets.findLast((sheet) => !sheet.closest('[data-tour-card]') && sheet.checkVisibility());
  return top !== undefined && !(target && top.contains(target));
}

export interface TargetOptions {
  step: TourStep;
  /** How long it is waited for, in milliseconds. */
  patience: number;
  onFound: () => void;
  onMissing: () => void;
}

/** Where it is; undefined while there is nothing to point at. */
export function useTarget({ step, patience, onFound, onMissing }: TargetOptions): Place | undefined {
  const [place, setPlace] = useState<Place>();
  const found = useEffectEvent(onFound);
  const missing = useEffectEvent(onMissing);
  const waitsLonger = useEffectEvent((since: number) => performance.now() - since < patience);
  useEffect(() => {
    setPlace(undefined);
    if (!step.target) return;
    const key = step.target;
    let wasFound = false;
    let missingSince = performance.now();
    let frame = 0;
    const look = () => {
      frame = requestAnimationFrame(look);
      const target = findTourTarget(key);
      const covered = isCovered(target);
      if (!target || covered) {
        setPlace(undefined);
        if (covered) missingSince = performance.now();
        else if (wasFound ? performance.now() - missingSince >= 400 : !waitsLonger(missingSince)) {
          cancelAnimationFrame(frame);
          missing();
        }
        return;
      }
      missingSince = performance.now();
      if (!wasFound) {
        wasFound = true;
        // It went away with the scrolling of the step before, and the button beside it with it.
        appStore().set(bottomBarHiddenProvider, false);
        target.scrollIntoView({ block: 'center', behavior: reducesMotion() ? 'instant' : 'smooth' });
        if (step.input) target.querySelector<HTMLElement>('input, textarea, button')?.focus({ preventScroll: true });
        found();
      }
      const next = placeOf(target);
      setPlace((before) =>
        before && Object.entries(next).every(([side, at]) => before[side as keyof Place] === at) ? before : next,
      );
    };
    frame = requestAnimationFrame(look);
    return () => cancelAnimationFrame(frame);
  }, [step]);
  return place;
}
