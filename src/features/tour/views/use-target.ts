// Follows the control that a step points at: it may appear late, move, lie under something, or go away.
import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { bottomBarHiddenProvider } from '#core/navigation/bottom-bar.ts';
import type { TourStep } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { enterField } from '#core/ui/fields/field-focus.tsx';
import { scrollerOf } from '#core/ui/pages/scrolled.ts';
import { findTourTarget } from '#core/ui/pages/tour-target.tsx';
import { reducesMotion } from '#core/ui/theme/motion.ts';

export interface Place {
  readonly top: number;
  readonly left: number;
  readonly width: number;
  /** 0 when it was scrolled out of sight. */
  readonly height: number;
  /** Where the buttons at the foot of its form begin, or the screen ends. */
  readonly floor: number;
}

const room = 8;

/** In pixels; more with large text. */
export const inRem = (size: number) => size * Number.parseFloat(getComputedStyle(document.documentElement).fontSize);

const footButtons = '[data-tour$=".save"] > *, [data-tour$=".wizardNext"] > *';

/** What was scrolled out of its form is not to be seen, though it still has a place. */
function seenPartOf(target: Element, scroller: Element | undefined) {
  const { top, left, width, bottom } = target.getBoundingClientRect();
  const frame = scroller?.getBoundingClientRect() ?? { top: -Infinity, bottom: Infinity };
  const seenTop = Math.min(Math.max(top, frame.top), frame.bottom);
  return { top: seenTop, left, width, height: Math.max(0, Math.min(bottom, frame.bottom) - seenTop) };
}

function placeOf(target: Element, scroller: Element | undefined): Place {
  const { top, left, width, height } = seenPartOf(target, scroller);
  // Of something tall only so much is in the light that its card finds room beside it.
  const needed = inRem(14);
  const lit = Math.min(innerHeight * 0.6, top < needed ? Math.max(innerHeight - top - needed, 120) : innerHeight);
  const foot = target.closest('[role="dialog"]')?.querySelector(footButtons)?.getBoundingClientRect().top;
  return {
    floor: Math.round(Math.min(foot ?? innerHeight, innerHeight)),
    top: Math.round(top - room),
    left: Math.round(left - room),
    width: Math.round(width + 2 * room),
    height: height > 0 ? Math.round(Math.min(height + 2 * room, lit)) : 0,
  };
}

const enterControl = (target: Element) =>
  enterField(target.querySelector<HTMLElement>('input, textarea, button'), { preventScroll: true });

/** Another sheet lies over the page or the sheet that holds it. */
function isCovered(target: Element | undefined): boolean {
  const sheets = [...document.querySelectorAll('[role="dialog"], [role="alertdialog"], [role="listbox"]')];
  const top = sheets.findLast((sheet) => !sheet.closest('[data-tour-card]') && sheet.checkVisibility());
  return top !== undefined && !(target && top.contains(target));
}

/** A page that is drawn anew has it back by then. */
const redrawnMs = 400;

export interface TargetOptions {
  step: TourStep;
  /** How long it is waited for, in milliseconds. */
  patience: number;
  /** Once it has gone it will not come back. */
  isOver: boolean;
  onFound: () => void;
  onMissing: () => void;
}

/** Where it is; undefined while it is waited for. */
export type Sight = Place | 'covered' | undefined;

export function useTarget({ step, patience, isOver, onFound, onMissing }: TargetOptions): Sight {
  // What was seen in the step before says nothing about this one.
  const [seen, setSeen] = useState<{ readonly step: TourStep; readonly sight: Sight }>();
  const found = useEffectEvent(onFound);
  const missing = useEffectEvent(onMissing);
  const waitsLonger = useEffectEvent((since: number, wasFound: boolean) => {
    const waited = performance.now() - since;
    return wasFound ? !isOver && waited < redrawnMs : waited < patience;
  });
  // What is there already has its card, and the card the focus, with the next picture.
  useLayoutEffect(() => {
    if (!step.target) return;
    const key = step.target;
    const see = (sight: Sight) =>
      setSeen((before) => (before?.step === step && isSame(before.sight, sight) ? before : { step, sight }));
    let wasFound = false;
    let wasCovered = false;
    let scroller: Element | undefined;
    let missingSince = performance.now();
    let frame = 0;
    const look = () => {
      frame = requestAnimationFrame(look);
      const target = findTourTarget(key);
      if (isCovered(target)) {
        missingSince = performance.now();
        wasCovered = true;
        see('covered');
        return;
      }
      if (!target) {
        // While it is drawn anew, its card stays.
        if (!wasFound) see(undefined);
        if (waitsLonger(missingSince, wasFound)) return;
        cancelAnimationFrame(frame);
        missing();
        return;
      }
      missingSince = performance.now();
      if (!wasFound) {
        wasFound = true;
        scroller = scrollerOf(target);
        // It went away with the scrolling of the step before, and the button beside it with it.
        appStore().set(bottomBarHiddenProvider, false);
        target.scrollIntoView({ block: 'center', behavior: reducesMotion() ? 'instant' : 'smooth' });
        if (step.input) enterControl(target);
        found();
      }
      // A closed sheet gives the focus back only later, and the next key is meant for the card already.
      if (wasCovered && step.input && document.activeElement === document.body) enterControl(target);
      wasCovered = false;
      see(placeOf(target, scroller));
    };
    look();
    return () => cancelAnimationFrame(frame);
  }, [step]);
  return seen?.step === step ? seen.sight : undefined;
}

const isSame = (one: Sight, other: Sight) =>
  one === other ||
  (typeof one === 'object' &&
    typeof other === 'object' &&
    Object.entries(one).every(([side, at]) => at === other[side as keyof Place]));
