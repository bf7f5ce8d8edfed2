/*
 * Lays out every painted scene for comparison, one figure for each name in the list. A figure
 * holds three pictures with the same facts, held at 0, 0.5 and 1, and a fourth at 1 without facts,
 * which shows what a scene does when it has no numbers. The accent scope and the background come
 * from one seed colour, so that picture and ground match.
 */
import { AccentToneScope, gradientCss, heroGradient, makeAccentTone, useColors } from '../theme/accent-tone.tsx';
import { PaintedScene } from './painted-scene.tsx';
import type { SceneFacts } from './scene.ts';
import { sceneNames } from './scenes.ts';

/**
 * It has no series, icons or tone, so scenes that read those show their fallbacks here.
 */
const known: SceneFacts = { share: 0.64, date: { year: 1405, month: 10, day: 12 }, count: 14, elapsed: 0.4 };

/** At the start, halfway and at the end of its play, and at last without any figures. */
export const PaintedScenes = () => {
  const colors = useColors();
  return (
    <div className="flex flex-col gap-8">
      {sceneNames.map((name, index) => {
        // The four seeds take turns by position: the fifth scene has the first colour again.
        const seed = [colors.primary, colors.warning, colors.danger, colors.info][index % 4]!;
        const tone = makeAccentTone(colors, seed);
        return (
          <AccentToneScope key={name} tone={tone}>
            <figure className="rounded-16 p-8" style={{ background: gradientCss(heroGradient(colors, seed)) }}>
              <div className="grid grid-cols-4 gap-8">
                {[0, 0.5, 1].map((part) => (
                  <span className="aspect-square" key={part}>
                    <PaintedScene facts={known} heldAt={part} name={name} />
                  </span>
                ))}
                <span className="aspect-square">
                  <PaintedScene heldAt={1} name={name} />
                </span>
              </div>
              <figcaption className="pt-4 text-caption" dir="ltr">
                {name}
              </figcaption>
            </figure>
          </AccentToneScope>
        );
      })}
    </div>
  );
};
