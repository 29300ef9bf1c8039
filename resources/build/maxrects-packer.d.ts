// The package's main file exports nothing in Node; its module build works, but comes without types.
declare module 'maxrects-packer/dist/maxrects-packer.mjs' {
  export * from 'maxrects-packer';
}
