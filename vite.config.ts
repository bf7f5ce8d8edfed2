import tailwindcss from '@tailwindcss/vite';
import react from '@vitejs/plugin-react';
import { defineConfig } from 'vite';

// The local server answers these paths; everything else belongs to the app.
const server = `http://127.0.0.1:${process.env.VARNU_API_PORT ?? 5174}`;

export default defineConfig({
  plugins: [react({ compiler: true }), tailwindcss()],
  worker: { format: 'es' },
  // The service worker reads from files.json which files to keep for days without a network.
  build: { target: 'es2024', sourcemap: true, manifest: 'files.json' },
  optimizeDeps: { exclude: ['@sqlite.org/sqlite-wasm'] },
  server: {
    proxy: {
      '/api': server,
      '/__local': server,
      '/ws': { target: server, ws: true },
    },
  },
});
