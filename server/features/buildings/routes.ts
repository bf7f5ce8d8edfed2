// Buildings with their units, categories and recurring charges: who manages one changes it, who lives there looks at it.
import { newId } from '#core/model/ids.ts';
import { docOf, textOf, textOrNull } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { Building, type BuildingPart, type BuildingPartKind, buildingParts } from '#core/model/records/building.ts';
import { unturned } from '#core/model/unturned.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { edited } from '#server/http/edits.ts';
import { notFound, Refusal, unreadable } from '#server/http/refusal.ts';
import { type Person, requirePermission } from '#server/people/people.ts';
import { countMade } from '#server/store/counted.ts';
import type { Database } from '#server/store/database.ts';
import { enterBuilding, managedBuilding, peopleIn, renewFor } from './access.ts';
import {
  buildingIdsOf,
  findBuilding,
  findPart,
  idForNew,
  partsOf,
  removeBuilding,
  removePart,
  removeUnit,
  saveBuilding,
  savePart,
} from './buildings.ts';
import { hasOpenShare } from './shares.ts';

/** What was sent as a whole, or as an edit of what there is. */
function readBuilding(present: Building, sent: unknown): Building {
  const building = edited(Building, present, docOf(sent));
  // The neighbours read them, too.
  const [name, plaque] = [unturned(building.name), unturned(building.plaque)];
  // Looked at after the edit is applied, so an edit that empties a name is refused just like a new
  // building without one. Spaces alone count as empty.
  if (!name.trim() || !building.address.trim() || !plaque.trim()) throw unreadable(422);
  // The id and the manager come last in the spread, so nothing in the body can move the building
  // to another id or hand it to another manager.
  return { ...building, name, plaque, id: present.id, managerUserId: present.managerUserId };
}

/**
 * What differs between the kinds of parts; addPart makes the same routes for each kind out of it.
 * The permission is only the beginning of a name: 'building_unit' becomes 'building_unit_update'
 * when a unit is edited. Both check and remove refuse by throwing, and the delete route runs
 * remove inside a transaction.
 */
interface PartRules<Kind extends BuildingPartKind> {
  readonly permission: string;
  check(db: Database, buildingId: string, part: BuildingPart<Kind>): void;
  remove(db: Database, buildingId: string, id: string): void;
}

/**
 * Null stands for a size that wasn't given and passes, as does 0. NaN fails the comparison with 0,
 * and Infinity is caught by isFinite.
 */
const isSize = (value: number | null) => value === null || (value >= 0 && Number.isFinite(value));

const unitRules: PartRules<'unit'> = {
  permission: 'building_unit',
  check(_db, _buildingId, { unitNumber, area, occupantCount }) {
    if (unitNumber < 1 || !isSize(area) || !isSize(occupantCount)) throw unreadable(422);
  },
  remove(db, _buildingId, id) {
    // Looked at in the same transaction as the removal. A share that is said to be paid but isn't
    // confirmed holds the unit back, too.
    if (hasOpenShare(db, id)) throw stillOwes;
    removeUnit(db, id);
  },
};

const categoryRules: PartRules<'transaction-category'> = {
  permission: 'building_transaction_category',
  check(_db, _buildingId, { name }) {
    if (!name.trim()) throw unreadable(422);
  },
  remove(db, buildingId, id) {
    // Transactions and recurring charges both name their category by its id, so both are searched.
    // Without this, removing the category would leave them pointing at nothing.
    const users = [...partsOf(db, buildingId, 'transaction'), ...partsOf(db, buildingId, 'recurring-charge')];
    if (users.some(({ categoryId }) => categoryId === id)) throw categoryInUse;
    removePart(db, id);
  },
};

const recurringRules: PartRules<'recurring-charge'> = {
  permission: 'building_transaction',
  check(db, buildingId, { categoryId, mablagh, distributionType }) {
    checkCharge(db, buildingId, { categoryId, mablagh });
    if (distributionType === 'custom') throw unreadable(422);
  },
  remove: (db, _buildingId, id) => void removePart(db, id),
};

/** It names a category of the building, and a whole number of rials. */
export function checkCharge(
  db: Database,
  buildingId: string,
  { categoryId, mablagh }: { readonly categoryId: string; readonly mablagh: number },
) {
  // A category that doesn't exist and one of another building get the same answer: a missing part
  // gives undefined, which never equals the building's id.
  if (findPart(db, 'transaction-category', categoryId)?.buildingId !== buildingId) throw categoryGone;
  // Turns down fractions, NaN, zero, negative amounts and whatever is too large for a number to
  // hold exactly.
  if (!Number.isSafeInteger(mablagh) || mablagh <= 0) throw unreadable(422);
}

/** It has at least as many units as were entered one by one. */
function countUnits(db: Database, building: Building) {
  // The count only ever goes up here. With 12 units declared and 10 entered it stays 12; the
  // thirteenth one entered makes it 13. Deleting a unit doesn't come by here, so the count stays
  // as it was.
  const unitCount = partsOf(db, building.id, 'unit').length;
  if (unitCount > building.unitCount) saveBuilding(db, { ...building, unitCount });
}

export const buildingRoutes: Routes = (app, server) => {
  const { db } = server;
  // The people are looked up when it is called, so after a save it reaches those who belong to the
  // building by then. A session that made the change itself can be left out.
  const renew = (building: Building, exceptSession?: string) => renewFor(server, peopleIn(db, building), exceptSession);

  app.get('/building', ({ person }) => ({ data: buildingIdsOf(db, person.id).map((id) => findBuilding(db, id)) }));

  app.post('/building', ({ person, body, sessionId }) => {
    requirePermission(person, 'building_create');
    // The sender may choose the id. That is what lets a repeated request be recognised as the same
    // building instead of making a second one.
    const id = textOrNull(docOf(body).id) ?? newId();
    // The answer got lost, and the person changed something before trying again.
    if (findBuilding(db, id)) return edit(person, id, body, sessionId);
    const building = readBuilding(Building.read({ id, managerUserId: person.id }), body);
    // The building and its count are written together or not at all.
    db.transaction(() => {
      saveBuilding(db, building);
      countMade(db, person.id, 'building');
    });
    return { data: building };
  });

  function edit(person: Person, id: string, body: unknown, sessionId: string) {
    // A creation that is sent again ends up here as well, so it needs the right to update this
    // building, and an id that belongs to somebody else's building is no way in.
    const building = readBuilding(managedBuilding(db, person, id, 'building_update'), body);
    saveBuilding(db, building);
    renew(building, sessionId);
    return { data: building };
  }

  app.post<ById>('/building/edit/:id', ({ person, params, body, sessionId }) =>
    edit(person, params.id, body, sessionId),
  );

  app.post<ById>('/building/delete/:id', ({ person, params }) => {
    const building = managedBuilding(db, person, params.id, 'building_delete');
    // Collected before the removal, because afterwards the building has no units left from which
    // to tell who belonged to it. That is also why renew isn't used here.
    const people = peopleIn(db, building);
    db.transaction(() => removeBuilding(db, building.id));
    renewFor(server, people);
    return { data: {} };
  });

  app.get<ById>('/building/:id/unit', ({ person, params }) => {
    const { isManager } = enterBuilding(db, person, params.id);
    // A unit is somebody's own if they own it or live in it; either is enough.
    const isOwn = ({ ownerUserId, residentUserId }: BuildingPart<'unit'>) =>
      [ownerUserId, residentUserId].includes(person.id);
    const units = partsOf(db, params.id, 'unit').toSorted((a, b) => a.unitNumber - b.unitNumber);
    // Who lives next door is the manager's business.
    return { data: isManager ? units : units.filter(isOwn) };
  });

  app.get<ById>('/building/:id/transaction-category', ({ person, params }) => {
    enterBuilding(db, person, params.id);
    return { data: partsOf(db, params.id, 'transaction-category') };
  });

  app.get<ById>('/building/:id/recurring-charge', ({ person, params }) => {
    managedBuilding(db, person, params.id);
    return { data: partsOf(db, params.id, 'recurring-charge') };
  });

  // Gives one kind of part its routes to create, edit and delete. Creation and edit both end in
  // keep, so the same check applies to both.
  function addPart<Kind extends BuildingPartKind>(kind: Kind, { permission, check, remove }: PartRules<Kind>) {
    // TypeScript can't tell which reader belongs to a kind that is still open, hence the cast to
    // never on the way in and the cast back to the part on the way out.
    const read = (present: BuildingPart<Kind>, sent: Doc) =>
      edited(buildingParts[kind] as never, present, sent) as BuildingPart<Kind>;

    function change(person: Person, id: string, action: string) {
      const found = findPart(db, kind, id);
      if (!found) throw notFound;
      // The building comes from the part that was found, not from the request, so the permission
      // is asked for the building that the part really belongs to.
      return { ...found, building: managedBuilding(db, person, found.buildingId, `${permission}_${action}`) };
    }

    function keep(building: Building, part: BuildingPart<Kind>, sessionId: string) {
      // The check comes before anything is written. The units are counted after the save, so that
      // a new one is among them.
      check(db, building.id, part);
      savePart(db, building.id, kind, part);
      if (kind === 'unit') countUnits(db, building);
      renew(building, sessionId);
      return { data: part };
    }

    function edit(person: Person, id: string, body: unknown, sessionId: string) {
      const { building, part: present } = change(person, id, 'update');
      // The id is put last, so a body with another id still changes the part that was found.
      return keep(building, { ...read(present, docOf(body)), id }, sessionId);
    }

    app.post<ById>(`/building/:id/${kind}`, ({ person, params, body, sessionId }) => {
      const sent = docOf(body);
      // The answer got lost, and the person changed something before trying again.
      if (findPart(db, kind, textOf(sent.id))) return edit(person, textOf(sent.id), body, sessionId);
      const building = managedBuilding(db, person, params.id, `${permission}_create`);
      const part = read(buildingParts[kind].read({}) as BuildingPart<Kind>, sent);
      return keep(building, { ...part, id: idForNew(db, sent) }, sessionId);
    });

    app.post<ById>(`/building/${kind}/edit/:id`, ({ person, params, body, sessionId }) =>
      edit(person, params.id, body, sessionId),
    );

    app.post<ById>(`/building/${kind}/delete/:id`, ({ person, params }) => {
      const { building } = change(person, params.id, 'delete');
      // A refusal thrown by remove ends the request here, so nobody is renewed for a part that is
      // still there.
      db.transaction(() => remove(db, building.id, params.id));
      renew(building);
      return { data: {} };
    });
  }
  addPart('unit', unitRules);
  addPart('transaction-category', categoryRules);
  addPart('recurring-charge', recurringRules);
};

const stillOwes = new Refusal(409, (t) =>
  t(
    'این واحد هنوز سهم پرداخت‌نشده دارد و حذف نمی‌شود.',
    'This unit still has an unpaid share, so it can’t be deleted.',
    'لا تزال على هذه الوحدة حصة غير مدفوعة، فلا يمكن حذفها.',
  ),
);
const categoryInUse = new Refusal(409, (t) =>
  t(
    'تراکنش یا شارژی در این دسته هست؛ اول دسته‌ی آن را عوض کن.',
    'A transaction or a charge is in this category; move it to another one first.',
    'توجد معاملة أو رسوم في هذه الفئة؛ انقلها إلى فئة أخرى أولًا.',
  ),
);
const categoryGone = new Refusal(409, (t) =>
  t(
    'این دسته دیگر در ساختمان نیست. دسته‌ی دیگری انتخاب کن.',
    'This category is no longer in the building. Choose another one.',
    'لم تعد هذه الفئة في المبنى. اختر فئة أخرى.',
  ),
);
