// The place of a painted scene. It plays once, when it is first seen, and stands still from then on.
import { type ReactNode, type RefObject, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { useLanguage } from '#core/state/language.ts';
import { useAccentTone, useColors } from '../theme/accent-tone.tsx';
import { reducesMotion } from '../theme/motion.ts';
import { playMs, type SceneColors, type SceneFacts } from './scene.ts';
import { loadScene, type Painter, type SceneName } from './scenes.ts';

export interface PaintedSceneProps {
  name: SceneName;
  facts?: SceneFacts | undefined;
  /** Holds it at that part of its play, from 0 to 1. */
  heldAt?: number;
  /** Stands there until the scene has come, and where it cannot come. */
  children?: ReactNode;
}

const nothingKnown: SceneFacts = {};
const movementsIn = (picture: Element) => picture.getAnimations({ subtree: true });

export function PaintedScene({ name, facts = nothingKnown, heldAt, children }: PaintedSceneProps) {
  const picture = useRef<SVGSVGElement>(null);
  const paint = usePainter(name);
  const isSeen = useSeen(picture);
  const language = useLanguage();
  const { ink, accent, highlight } = useSceneColors();

  const began = useRef<{ name: SceneName; at: number }>(undefined);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another language is a reason to paint
  useLayoutEffect(() => {
    if (!paint) return;
    picture.current!.replaceChildren();
    paint(picture.current!, { ink, accent, highlight }, facts);
    const isPlaying = began.current?.name === name;
    // What is painted anew, or shown again on a page that was covered, goes on where it was.
    const now = isPlaying ? performance.now() - began.current!.at : 0;
    for (const movement of movementsIn(picture.current!)) {
      movement.currentTime = heldAt === undefined ? now : heldAt * playMs;
      if (heldAt !== undefined || !isPlaying) movement.pause();
      if (heldAt === undefined && reducesMotion()) movement.cancel();
    }
  }, [name, paint, facts, language, ink, accent, highlight, heldAt]);

  // Painting takes longer than a frame: it is over before anything moves.
  useLayoutEffect(() => {
    if (!paint || !isSeen || heldAt !== undefined || began.current?.name === name) return;
    began.current = { name, at: performance.now() };
    for (const movement of movementsIn(picture.current!)) movement.play();
  }, [name, paint, heldAt, isSeen]);

  return (
    <span aria-hidden="true" className="relative block size-full">
      {!paint && (
        // Most scenes come before anybody would miss them.
        <span className="absolute inset-0 grid animate-appear place-items-center [animation-delay:300ms] [animation-fill-mode:backwards]">
          {children}
        </span>
      )}
      <svg className="absolute inset-0 size-full overflow-visible" ref={picture} viewBox="0 0 100 100" />
    </span>
  );
}

/** Whether it has ever been on the screen: the page beside the one that is looked at is already there. */
function useSeen(place: RefObject<Element | null>): boolean {
  const [isSeen, setSeen] = useState(false);
  useEffect(() => {
    if (isSeen) return;
    const observer = new IntersectionObserver(([entry]) => entry!.isIntersecting && setSeen(true));
    observer.observe(place.current!);
    return () => observer.disconnect();
  }, [isSeen, place]);
  return isSeen;
}

function usePainter(name: SceneName): Painter | undefined {
  const [come, setCome] = useState<{ name: SceneName; paint: Painter }>();
  useEffect(() => {
    let isWanted = true;
    loadScene(name).then(
      (paint) => isWanted && setCome({ name, paint }),
      () => {},
    );
    return () => {
      isWanted = false;
    };
  }, [name]);
  return come?.name === name ? come.paint : undefined;
}

/** Those of the coloured surface around it, or those of the page. */
function useSceneColors(): SceneColors {
  const tone = useAccentTone();
  const { text, primary, warning } = useColors();
  return tone
    ? { ink: tone.content, accent: tone.backdrop, highlight: tone.emphasis }
    : { ink: text, accent: primary, highlight: warning };
}
