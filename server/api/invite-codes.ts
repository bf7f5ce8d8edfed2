// The codes of invitation links: of a person who recommends the app, of a group that takes in members, and of a unit of a
// building that waits for its owner or tenant.
import { randomInt } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import type { Database } from '#server/store/database.ts';
import type { Server } from './server.ts';

export type Inviter = 'person' | 'group' | 'unit';

/** Without the letters and digits that people mix up. */
const letters = '23456789ABCDEFGHJKMNPQRSTUVWXYZ';
const newCode = () => Array.from({ length: 7 }, () => letters[randomInt(letters.length)]).join('');

/** The code stays the same; the first who asks makes it. */
export function inviteCodeOf(db: Database, kind: Inviter, target: string): string {
  const known = db.sql.get`SELECT code FROM inviteCode WHERE kind = ${kind} AND target = ${target}`;
  if (known) return known.code as string;
  db.sql.run`
    INSERT INTO inviteCode (code, kind, target, madeAt)
    VALUES (${newCode()}, ${kind}, ${target}, ${new Date().toISOString()}) ON CONFLICT DO NOTHING`;
  return inviteCodeOf(db, kind, target);
}

type Asked = Pick<Server, 'db' | 'limits' | 'visitors'>;

/** The id of whoever the code belongs to. Who tries one code after another that nobody has must wait. */
export function findInvited({ db, limits, visitors }: Asked, request: FastifyRequest, kind: Inviter, code: string) {
  const visitor = visitors.nameOf(request, 'invitation');
  limits.unknownInvitations.check(visitor);
  const known = db.sql.get`SELECT kind, target FROM inviteCode WHERE code = ${code.trim().toUpperCase()}`;
  if (!known) limits.unknownInvitations.count(visitor);
  return known?.kind === kind ? (known.target as string) : undefined;
}

/** Leads back to where the app was asked from. */
export const inviteLink = ({ protocol, host }: FastifyRequest, code: string) => `${protocol}://${host}/invite/${code}`;
