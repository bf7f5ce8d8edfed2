import tailwindcss from '@tailwindcss/vite';
import react from '@vitejs/plugin-react';
import { defineConfig } from 'vite';
import { appPlugins } from './vite.plugins.ts';

// The local server answers these paths; everything else belongs to the app.
const server = `http://127.0.0.1:${process.env.VARNU_API_PORT ?? 5174}`;

/**
 * What loads together is one file each, however many features share its parts: the frame of the app with the sign-in page
 * beside it, home, and the entries of all features. Else a start would fetch a hundred small files.
 */
const codeSplitting = {
  groups: [
    { name: 'start', tags: ['$initial' as const], priority: 3 },
    { name: 'sign-in', test: /sign-in\/sign-in-page\.tsx$/, priority: 2 },
    { name: 'home', test: /(?:app\/bottom-area|home\/index|home\/views\/home-screen)\.tsx?$/, priority: 1 },
    { name: 'features', test: /app\/household-features\.ts$/ },
  ],
};

export default defineConfig({
  plugins: [react({ compiler: true }), tailwindcss(), ...appPlugins],
  worker: { format: 'es' },
  // The service worker reads from files.json which files to keep for days without a network.
  build: {
    target: 'es2024',
    sourcemap: true,
    manifest: 'files.json',
    rolldownOptions: { output: { codeSplitting } },
  },
  optimizeDeps: { exclude: ['@sqlite.org/sqlite-wasm'] },
  server: {
    proxy: {
      '/api': server,
      '/blog': server,
      '/__local': server,
      '/ws': { target: server, ws: true },
    },
  },
});
