// Starts the local server: node server/main.ts
import { join } from 'node:path';
import { buildApp } from './app.ts';

const root = join(import.meta.dirname, '..');
const { env } = process;
const port = Number(env.PORT ?? 5173);

const { app, server } = await buildApp({ dataDir: env.VARNU_DATA ?? join(root, '.data'), appDir: join(root, 'dist') });
server.network.listen(({ mobile, body }) => console.log(`\nSMS to ${mobile}: ${body}\n`));
// While developing, the reloading dev server stands in front and passes the calls on.
await app.listen({ host: 'localhost', port: Number(env.VARNU_API_PORT ?? port) });
console.log(`Varnu: http://localhost:${port}`);

for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, () => app.close());
