/*
 * Shows one scene at a time for trying out: the buttons made from sceneNames put a name into
 * state, and PaintedScene draws it within a tone made from the primary colour.
 */
import { useState } from 'react';
import { AccentToneScope, gradientCss, heroGradient, makeAccentTone, useColors } from '../theme/accent-tone.tsx';
import { PaintedScene } from './painted-scene.tsx';
import { type SceneName, sceneNames } from './scenes.ts';

/** As large as in a story. A tap on its name plays a scene. */
export const MovingScene = () => {
  const colors = useColors();
  // Empty until the first tap. The name is also the key below, so another scene mounts afresh,
  // while a second tap on the same one changes nothing.
  const [shown, show] = useState<SceneName>();
  return (
    <AccentToneScope tone={makeAccentTone(colors, colors.primary)}>
      <div className="rounded-16 p-8" style={{ background: gradientCss(heroGradient(colors, colors.primary)) }}>
        <div className="mx-auto size-320">{shown && <PaintedScene key={shown} name={shown} />}</div>
        <p className="flex flex-wrap gap-x-8 text-caption" dir="ltr">
          {sceneNames.map((name) => (
            <button key={name} onClick={() => show(name)} type="button">
              {name}
            </button>
          ))}
        </p>
      </div>
    </AccentToneScope>
  );
};
