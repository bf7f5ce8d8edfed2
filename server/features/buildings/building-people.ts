// Who owns, rents and manages: invitations to a unit, moving out, and handing the building over.
import type { FastifyRequest } from 'fastify';
import { docOf, textOf } from '#core/model/json.ts';
import { isValidIranianMobile, normalizeIranianPhone } from '#core/model/mobile-number.ts';
import { type ManagerCandidate, UnitRole } from '#core/model/records/building.ts';
import { findInvited } from '#server/api/invite-codes.ts';
import { type ById, type Routes, requireSession, type Server } from '#server/api/server.ts';
import { notFound, Refusal } from '#server/http/refusal.ts';
import { findPerson, findPersonByMobile, nameOf, type Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { enterBuilding, managedBuilding, peopleIn, renewFor, tell } from './access.ts';
import { findBuilding, findPart, moveOut, partsOf, saveBuilding, settlePerson } from './buildings.ts';
import { findInvitation, inviteToUnit, setClaimed, stateOf } from './invitations.ts';

interface ByCode {
  Params: { code: string };
}

/**
 * The role picks the key under which the inviter reads the name of who was invited: an owner's
 * comes back as ownerName, a resident's as residentName.
 */
const nameFields = { owner: 'ownerName', resident: 'residentName' } as const;

/**
 * Refuses with notFound for an unknown id and also for a former unit, since findPart compares the
 * kind as well. The building is taken for granted because removeBuilding deletes a building
 * together with its parts.
 */
function unitIn(db: Database, id: string) {
  const found = findPart(db, 'unit', id);
  if (!found) throw notFound;
  return { unit: found.part, building: findBuilding(db, found.buildingId)! };
}

/** With the unit and the building to which it leads. */
function invitationOf(server: Server, request: FastifyRequest<ByCode>) {
  const id = findInvited(server, request, 'unit', request.params.code);
  const invitation = findInvitation(server.db, id ?? '');
  if (!invitation) throw notFound;
  // The invitation knows its unit, and the unit its building, so a code is enough to reach all
  // three.
  return { invitation, ...unitIn(server.db, invitation.unitId) };
}

/**
 * Assigning writes an invitation and settles nobody; that happens when the invited person claims
 * it. Whatever changes who belongs to the building then ends with renewFor, so that open devices
 * reload it.
 */
export const buildingPeopleRoutes: Routes = (app, server) => {
  const { db, limits } = server;

  // Each role gets paths of its own, such as assign-owner and remove-owner, and the handlers take
  // the role from this loop, not from the request.
  for (const role of UnitRole) {
    app.post<ById>(`/building/unit/assign-${role}/:id`, ({ person, params, body }) => {
      const { unit, building } = unitIn(db, params.id);
      // The unit has to be found first, as it alone tells which building the person must manage.
      managedBuilding(db, person, building.id, 'building_unit_update');
      const typed = textOf(docOf(body).mobile);
      if (!isValidIranianMobile(typed)) throw noMobile;
      // A mistyped number was refused just before, so it uses up nothing of what the person may
      // send.
      limits.invitations.check(person.id);
      limits.invitations.count(person.id);
      const mobile = normalizeIranianPhone(typed);
      const inviteCode = db.transaction(() => inviteToUnit(db, { unitId: unit.id, role, mobile }));
      const invited = findPersonByMobile(db, mobile);
      // Without an account there is nobody to notify, so the code goes back to the manager to be
      // passed on. Otherwise it travels in the notification, and the manager gets the name
      // instead.
      if (!invited) return { data: { notified: false, inviteCode } };
      const [number, name] = [unit.unitNumber, building.name];
      tell(server, invited.id, ({ t }) => ({
        event: `building.${role}_invite`,
        payload: { inviteCode },
        title: t('دعوت به یک واحد', 'An invitation to a unit', 'دعوة إلى وحدة'),
        message:
          role === 'owner'
            ? t(
                `به‌عنوان مالک واحد ${number} در «${name}» دعوت شده‌ای.`,
                `You’re invited as the owner of unit ${number} in “${name}”.`,
                `أنت مدعو كمالك للوحدة ${number} في «${name}».`,
              )
            : t(
                `به‌عنوان مستأجر واحد ${number} در «${name}» دعوت شده‌ای.`,
                `You’re invited as the tenant of unit ${number} in “${name}”.`,
                `أنت مدعو كمستأجر للوحدة ${number} في «${name}».`,
              ),
      }));
      return { data: { notified: true, [nameFields[role]]: nameOf(invited) } };
    });

    app.post<ById>(`/building/unit/remove-${role}/:id`, ({ person, params, sessionId }) => {
      const { unit, building } = unitIn(db, params.id);
      managedBuilding(db, person, building.id, 'building_unit_update');
      // Read before the person is taken out: afterwards somebody with no other tie to the building
      // would be missing here, and their open device would not be told.
      const people = peopleIn(db, building);
      // Null empties the place. Where nobody held the role nothing is deleted, and the answer is
      // the same.
      settlePerson(db, unit.id, role, null);
      renewFor(server, people, sessionId);
      return { data: {} };
    });
  }

  app.post<ByCode>('/building/unit-invite/:code/claim', (request) => {
    const { person, sessionId } = request;
    const { invitation, unit, building } = invitationOf(server, request);
    // Holding the code is not enough: the account must have the very number that was invited. This
    // also stands before the claimed case, so that others learn nothing of it.
    if (invitation.mobile !== person.mobile) throw notInvited;
    // Claimed before: the answer got lost.
    if (stateOf(invitation) === 'claimed') return { data: {} };
    if (stateOf(invitation) === 'expired') throw expired;
    // Both or neither. Settled without being marked, the invitation could be claimed again later
    // and would push out whoever holds the role by then.
    db.transaction(() => {
      settlePerson(db, unit.id, invitation.role, person.id);
      setClaimed(db, invitation);
    });
    // Read after settling, so that the newcomer is among those told.
    renewFor(server, peopleIn(db, building), sessionId);
    return { data: {} };
  });

  app.post<ById>('/building/leave/:id', ({ person, params, sessionId }) => {
    const { building, isManager } = enterBuilding(db, person, params.id);
    // Applies also to a manager who owns or rents a unit, since leaving would not take the
    // management from them.
    if (isManager) throw isManaging;
    const people = peopleIn(db, building);
    moveOut(db, building.id, person.id);
    renewFor(server, people, sessionId);
    return { data: {} };
  });

  app.get<ById>('/building/:id/manager-candidates', ({ person, params }) => {
    // No permission is named, so being the manager is enough to look.
    managedBuilding(db, person, params.id);
    return { data: candidatesIn(db, params.id) };
  });

  app.post<ById>('/building/change-manager/:id', ({ person, params, body, sessionId }) => {
    const building = managedBuilding(db, person, params.id, 'building_change_manager');
    const managerUserId = textOf(docOf(body).managerUserId);
    // The list is read anew at this moment, so somebody who has moved out since the manager opened
    // it is refused like a stranger.
    if (!candidatesIn(db, building.id).some(({ userId }) => userId === managerUserId)) throw notFound;
    // The old manager may hold no unit and would be missing once the new one is saved. The new one
    // is in already, as an owner or resident.
    const people = peopleIn(db, building);
    saveBuilding(db, { ...building, managerUserId });
    renewFor(server, people, sessionId);
    return { data: {} };
  });
};

/** Enough of a number for who knows it. */
const masked = (mobile: string) => `${mobile.slice(0, 4)}•••${mobile.slice(-4)}`;

/** Whoever owns or rents a unit, each once. */
function candidatesIn(db: Database, buildingId: string): readonly ManagerCandidate[] {
  const units = partsOf(db, buildingId, 'unit');
  // For a repeated key the later entry wins, so owners come second: who rents unit 1 and owns unit
  // 2 is listed once, as 'owner'.
  const sources = new Map([
    ...units.map(({ residentUserId }) => [residentUserId, 'resident'] as const),
    ...units.map(({ ownerUserId }) => [ownerUserId, 'owner'] as const),
  ]);
  return [...sources].flatMap(([userId, source]) => {
    // A vacant place put null among the keys; it drops out here, as does an id without a person.
    const candidate = userId && findPerson(db, userId);
    return candidate ? { userId: candidate.id, fullName: nameOf(candidate) || masked(candidate.mobile), source } : [];
  });
}

/** Whoever holds the link may look at the invitation, also before signing up. */
export const unitInvitationRoutes: Routes = (app, server) => {
  app.get<ByCode>('/building/unit-invite/:code', (request) => {
    // Signing in is optional, but a header that is sent has to hold a session. Without a person
    // canClaim comes out false.
    if (request.headers.authorization) requireSession(server, request);
    const person: Person | undefined = request.person;
    const { invitation, unit, building } = invitationOf(server, request);
    const { mobile, role } = invitation;
    const status = stateOf(invitation);
    // The link may be in anybody's hands, so the number goes out masked, as 0912•••0302 for
    // 09121110302.
    return {
      data: {
        buildingName: building.name,
        unitNumber: unit.unitNumber,
        unitTitle: unit.title,
        maskedMobile: masked(mobile),
        status,
        role,
        canClaim: status === 'pending' && person?.mobile === mobile,
      },
    };
  });
};

/**
 * The refusals can stand below the routes because handlers read them when a request comes, after
 * the whole module has run.
 */
const noMobile = new Refusal(422, (t) =>
  t('این شماره موبایل معتبر نیست.', 'This isn’t a valid mobile number.', 'رقم الجوال هذا غير صالح.'),
);
const notInvited = new Refusal(403, (t) =>
  t('این دعوت برای شماره‌ی دیگری است.', 'This invitation is for another number.', 'هذه الدعوة لرقم آخر.'),
);
const expired = new Refusal(409, (t) =>
  t('این دعوت منقضی شده است.', 'This invitation has expired.', 'انتهت صلاحية هذه الدعوة.'),
);
const isManaging = new Refusal(409, (t) =>
  t(
    'مدیر ساختمان نمی‌تواند خارج شود؛ اول کس دیگری را مدیر کن.',
    'The manager can’t leave; make somebody else manager first.',
    'لا يمكن للمدير أن يغادر؛ عيّن مديرًا آخر أولًا.',
  ),
);
