// How much is really done in the app, and where.
import type { SectionProps } from '../analytics-screen.tsx';
import { AreasBlock } from './areas.tsx';
import { InsightsBlock } from './insights.tsx';
import { ModulesBlock } from './modules.tsx';
import { UsageBlock } from './usage.tsx';

export const FeaturesSection = ({ period }: SectionProps) => (
  <>
    <AreasBlock period={period} />
    <UsageBlock period={period} />
    <InsightsBlock period={period} />
    <ModulesBlock period={period} />
  </>
);
