// The large picture above the title of a guided page: a painted scene, or an icon where there is none.
import { HeroIconBadge } from '../cards/hero-icon-badge.tsx';
import type { IconName } from '../icons/icon.tsx';
import { PaintedScene } from './painted-scene.tsx';
import type { SceneFacts } from './scene.ts';
import type { SceneName } from './scenes.ts';

export interface HeroScene {
  readonly name: SceneName;
  readonly facts?: SceneFacts;
  /** How much of the screen's height it may take. */
  readonly share?: number;
  /** Moves up and down a little while the page waits. */
  readonly floats?: boolean;
}

export interface SceneHeroProps {
  /** Stands in for the scene. */
  icon: IconName;
  scene?: HeroScene | undefined;
}

export function SceneHero({ icon, scene }: SceneHeroProps) {
  const badge = <HeroIconBadge icon={icon} />;
  if (!scene) return badge;
  const { name, facts, share = 0.24, floats = false } = scene;
  return (
    <span
      className={`aspect-square shrink-0 ${floats ? 'animate-float' : ''}`}
      style={{ height: `min(${100 * share}dvh, 80vw)` }}
    >
      <PaintedScene facts={facts} name={name}>
        {badge}
      </PaintedScene>
    </span>
  );
}
