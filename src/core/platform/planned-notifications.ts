// What the phone is to show later, and which of it is due. A device that slept catches up: once for each, however many
// days it missed.

export interface NotificationButton {
  readonly label: string;
  /** Where it leads. Without it the notification comes back tomorrow. */
  readonly link?: string | undefined;
}

export interface PhoneNotification {
  /** A later one with the same id takes its place. */
  readonly id: string;
  /** What it tells of, as "aghsat.due": by it the person mutes. */
  readonly kind: string;
  readonly title: string;
  readonly body: string;
  /** Where a tap leads. */
  readonly link: string;
  readonly buttons?: readonly NotificationButton[];
  /** The time of day at which it comes back, as "09:00"; the hour of the tap without it. */
  readonly backAt?: string | undefined;
}

/**
 * Once at a moment and until another one, or every day at an hour such as "21:30", where it is not needed before some later
 * moment from then on. `evenLate`: it is news also when it is first planned after its moment.
 */
export type PlannedNotification = PhoneNotification &
  (
    | { readonly at: number; readonly until?: number; readonly evenLate?: true; readonly daily?: never }
    | { readonly daily: string; readonly notBefore?: number | undefined; readonly at?: never }
  );

export type HeldNotification = PlannedNotification & {
  /** Who plans it. */
  readonly family: string;
  /** The last moment that needs no showing any more. */
  readonly doneUntil: number;
};

/**
 * The plan of a family is what it wants now. What has rung stays so, also when it is planned again at each start; what
 * was over before it was first planned does not ring.
 */
export function replanned(
  held: readonly HeldNotification[],
  family: string,
  wanted: readonly PlannedNotification[],
  now: number,
): readonly HeldNotification[] {
  const doneUntil = (planned: PlannedNotification) => {
    const before = held.find((other) => other.family === family && isSamePlan(other, planned));
    return before?.doneUntil ?? (planned.daily === undefined && planned.evenLate ? 0 : now);
  };
  const own = wanted.map((planned) => ({ ...planned, family, doneUntil: doneUntil(planned) }));
  return [...held.filter((other) => other.family !== family), ...own];
}

const isSamePlan = (one: PlannedNotification, other: PlannedNotification) =>
  one.id === other.id && one.at === other.at && one.daily === other.daily;

/** While the clock stood ahead, things were done that have not come yet: they are to be shown when they do. */
export const withoutFuture = (held: HeldNotification, now: number): HeldNotification =>
  held.doneUntil > now ? { ...held, doneUntil: now } : held;

/** The latest moment for which it is to be shown now; undefined when there is none. */
export function dueMoment(held: HeldNotification, now: number): number | undefined {
  const moment = held.daily === undefined ? held.at : lastTime(held.daily, now);
  const isOver = held.daily === undefined && held.until !== undefined && now > held.until;
  const isNeeded = held.daily === undefined || moment >= (held.notBefore ?? 0);
  return moment <= now && moment > held.doneUntil && isNeeded && !isOver ? moment : undefined;
}

function timeOn(day: Date, time: string): number {
  const [hour = 9, minute = 0] = time.split(':').map(Number);
  return new Date(day).setHours(hour, minute, 0, 0);
}

function lastTime(time: string, now: number): number {
  const day = new Date(now);
  if (timeOn(day, time) > now) day.setDate(day.getDate() - 1);
  return timeOn(day, time);
}

export function tomorrowAt(time: string | undefined, now: number): number {
  const day = new Date(now);
  day.setDate(day.getDate() + 1);
  return time === undefined ? +day : timeOn(day, time);
}
