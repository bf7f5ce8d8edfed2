// Invitations to own or rent a unit, from both sides.
import { docOf, textOf, wholeOrZero } from '#core/model/json.ts';
import type { UnitRole } from '#core/model/records/building.ts';
import { type ApiResult, type Attempt, accepted, apiPath, ask, post } from '#core/network/index.ts';
import { renewBuildings } from './buildings.ts';

interface Invited {
  /** They have the app and were told there; for anybody else there is a code. */
  readonly isNotified: boolean;
  readonly name: string;
  readonly inviteCode: string;
}

function readInvited(answer: unknown): Invited {
  const { notified, ownerName, residentName, inviteCode } = docOf(answer);
  return { isNotified: notified === true, name: textOf(ownerName ?? residentName), inviteCode: textOf(inviteCode) };
}

export const inviteToUnit = (unitId: string, role: UnitRole, mobile: string, attempt: Attempt) =>
  post(
    readInvited,
    role === 'owner'
      ? apiPath`/building/unit/assign-owner/${unitId}`
      : apiPath`/building/unit/assign-resident/${unitId}`,
    { mobile },
    attempt,
  );

export interface UnitInvitation {
  readonly buildingName: string;
  readonly unitNumber: number;
  readonly unitTitle: string;
  readonly maskedMobile: string;
  /** pending, claimed or expired */
  readonly status: string;
  readonly role: UnitRole;
  /** The number of whoever looks was invited. */
  readonly canClaim: boolean;
}

function readInvitation(answer: unknown): UnitInvitation {
  const { buildingName, unitNumber, unitTitle, maskedMobile, status, role, canClaim } = docOf(answer);
  return {
    buildingName: textOf(buildingName),
    unitNumber: wholeOrZero(unitNumber),
    unitTitle: textOf(unitTitle),
    maskedMobile: textOf(maskedMobile),
    status: textOf(status) || 'pending',
    role: role === 'resident' ? 'resident' : 'owner',
    canClaim: canClaim === true,
  };
}

/** Null when there is no such invitation; a server that cannot be asked says nothing about that. */
export async function findUnitInvitation(code: string): Promise<ApiResult<UnitInvitation | null>> {
  const answer = await ask(readInvitation, apiPath`/building/unit-invite/${code}`);
  return answer.ok || answer.error.kind !== 'notFound' ? answer : { ok: true, value: null };
}

export async function claimUnit(code: string, attempt: Attempt): Promise<ApiResult<true>> {
  const answer = await post(accepted, apiPath`/building/unit-invite/${code}/claim`, {}, attempt);
  // Also after a failure: the unit may be theirs all the same.
  const renewed = renewBuildings();
  if (answer.ok) await renewed;
  return answer;
}
