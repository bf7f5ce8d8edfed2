// What somebody sees of a building and may do in it, and how the others hear of what was done.
import type { Building } from '#core/model/records/building.ts';
import { type News, notifyInLanguages } from '#server/api/notifications.ts';
import type { Server } from '#server/api/server.ts';
import { forbidden, notFound } from '#server/http/refusal.ts';
import { type Household, householdOf } from '#server/people/household.ts';
import { findPerson, type Person, requirePermission } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { buildingIdsOf, findBuilding, partsOf } from './buildings.ts';

export interface BuildingSeen {
  readonly building: Building;
  readonly isManager: boolean;
}

/** Only its manager, and who owns or rents a unit. */
export function enterBuilding(db: Database, { id: personId }: Person, buildingId: string): BuildingSeen {
  const building = findBuilding(db, buildingId);
  if (!building || !buildingIdsOf(db, personId).includes(buildingId)) throw notFound;
  return { building, isManager: building.managerUserId === personId };
}

export function managedBuilding(db: Database, person: Person, buildingId: string, permission?: string): Building {
  if (permission) requirePermission(person, permission);
  const { building, isManager } = enterBuilding(db, person, buildingId);
  if (!isManager) throw forbidden;
  return building;
}

export function peopleIn(db: Database, { id, managerUserId }: Building): ReadonlySet<string> {
  const residents = partsOf(db, id, 'unit').flatMap(({ ownerUserId, residentUserId }) => [ownerUserId, residentUserId]);
  return new Set([managerUserId, ...residents].filter((personId) => personId !== null));
}

/** Whoever has the building open sees the change at once; the device that made it knows. */
export function renewFor({ realtime }: Server, people: Iterable<string>, exceptSession?: string) {
  for (const personId of people)
    realtime.tell(personId, 'notification.table', { tableName: 'building' }, exceptSession);
}

/** Tells somebody in their own language. */
export function tell(server: Server, personId: string | null, newsFor: (household: Household) => News) {
  const person = personId && findPerson(server.db, personId);
  if (person) notifyInLanguages(server, person.id, (language) => newsFor(householdOf(server.db, person, language)));
}
