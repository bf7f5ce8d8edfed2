// Who uses the app, when and with what.
import { ActiveUsersCard } from './active-users.tsx';
import { DayUsersCard } from './day-users.tsx';
import { HeatmapCard } from './heatmap.tsx';
import { OnlineUsersCard } from './online-users.tsx';
import { PlatformsCard } from './platforms.tsx';
import { ScreensCard } from './screens.tsx';
import { SourcesCard } from './sources.tsx';
import { TodayCard } from './today.tsx';

/**
 * The order here is the order on the page. No card is handed anything, so each has to find its own
 * data, and one can be moved or removed without touching the others.
 */
export const UsersTab = () => (
  <>
    <TodayCard />
    <OnlineUsersCard />
    <DayUsersCard />
    <ActiveUsersCard />
    <PlatformsCard />
    <ScreensCard />
    <HeatmapCard />
    <SourcesCard />
  </>
);
