// Who opens the console reads all of it; another right changes what the assistant says to everybody.
import type { FastifyRequest } from 'fastify';
import { requirePermission } from '#server/people/people.ts';

export const path = '/assistant/console';
export const permission = { read: 'assistant_console', write: 'assistant_prompt' };

export const mayRead = ({ person }: FastifyRequest) => requirePermission(person, permission.read);
export const mayWrite = ({ person }: FastifyRequest) => requirePermission(person, permission.write);
