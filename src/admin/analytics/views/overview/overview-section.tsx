// How the period stands as a whole, and the headline figure of each other section.
import type { SectionProps } from '../analytics-screen.tsx';
import { Judgement } from './judgement.tsx';
import { NorthStarBlock } from './north-star.tsx';
import { OtherAreas } from './other-areas.tsx';
import { PulseBlock } from './pulse.tsx';

export const OverviewSection = ({ period, onSection }: SectionProps) => (
  <>
    <Judgement period={period} />
    <PulseBlock period={period} />
    <OtherAreas onSection={onSection} period={period} />
    <NorthStarBlock period={period} />
  </>
);
